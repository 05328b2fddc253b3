#include "game/shop/offers/ShopOfferInfo.hpp"

#include "game/config/Config.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ShopData.hpp"

ShopOfferInfo::ShopOfferInfo(const ShopOfferRow& row, const ShopOfferContext& context)
    : _row(&row), _context(context), _timer(context.calls, context.calendar)
{
    if (!CanPurchase() || WasDeactivated())
        return;
    context.events.AddListener<&ShopOfferInfo::OnGameAction>(this);
    _timer.countdownCompleted.AddListener<&ShopOfferInfo::OnCountdownCompleted>(this);
    if (TryRestore())
    {
        _impression = _context.record.shopOfferImpressionDictionary.Get(_row->id);
        const auto* const seen = _context.record.shopOfferLastImpressionSeenDictionary.Find(_row->id);
        _isNew.SetValue(_isActive.GetValue() && (!seen || *seen < _impression));
        return;
    }
    _context.record.shopOfferDataDictionary.Erase(_row->id);
    if (_row->activateGameActionTriggers.empty())
        Activate();
}

DateTime ShopOfferInfo::GetActivationDateTime() const
{
    return _context.record.shopOfferDataDictionary.Get(_row->id).activationDateTime;
}

bool ShopOfferInfo::CanPurchase() const
{
    return !_row->oneTimePurchase || !_context.record.shopOfferPurchaseDictionary.Contains(_row->id);
}

bool ShopOfferInfo::IsFree() const
{
    const CostRow* const cost = _context.config.costs.Find(_row->costId);
    return cost && (cost->free || cost->watchAd);
}

bool ShopOfferInfo::WasDeactivated() const
{
    return std::ranges::any_of(_row->deactivateGameActionTriggers, [this](const std::string& action) {
        return _context.actions.GetTimesTriggered(action) > 0;
    });
}

// The rest after a purchase comes first: it ends the offer before its time.
bool ShopOfferInfo::TryRestore()
{
    ShortenTimes();
    const ShopOfferData* const saved = _context.record.shopOfferDataDictionary.Find(_row->id);
    const DateTime now = _context.calendar.GetCurrentDateTimeUtc(), never;
    if (!saved)
        return false;
    const bool isOver = saved->endDateTime != never && now >= saved->endDateTime;
    if (!isOver)
    {
        if (saved->endDateTime != never)
            _timer.Init(saved->endDateTime);
        _isActive.SetValue(true);
        return true;
    }
    if (saved->cooldownEndDateTime == never || now >= saved->cooldownEndDateTime)
        return false;
    Rest(saved->cooldownEndDateTime);
    return true;
}

// It has begun, and neither lasts nor rests longer than it should, whatever a calendar said that was ahead.
void ShopOfferInfo::ShortenTimes()
{
    ShopOfferData* const saved = _context.record.shopOfferDataDictionary.Find(_row->id);
    if (!saved)
        return;
    if (saved->endDateTime == DateTime())
        SetEnd(*saved); // the balance may have given it one since
    const double active = std::max<double>(_row->activeDuration, 0);
    saved->activationDateTime = _context.calendar.ShortenRest(saved->activationDateTime, 0);
    saved->endDateTime = _context.calendar.ShortenRest(saved->endDateTime, active);
    saved->cooldownEndDateTime =
        _context.calendar.ShortenRest(saved->cooldownEndDateTime, active + _row->cooldownDuration);
}

void ShopOfferInfo::StartTimer()
{
    if (!_timer.IsRunning())
        return;
    ShortenTimes();
    const ShopOfferData& saved = _context.record.shopOfferDataDictionary.Get(_row->id);
    _timer.Init(DateTime(_isOnCooldown ? saved.cooldownEndDateTime : saved.endDateTime));
}

void ShopOfferInfo::SetEnd(ShopOfferData& data) const
{
    if (const double seconds = _row->activeDuration; seconds > 0)
        data.endDateTime = data.activationDateTime.AddSeconds(seconds);
    if (const double rest = _row->cooldownDuration; rest > 0 && data.endDateTime != DateTime())
        data.cooldownEndDateTime = data.endDateTime.AddSeconds(rest);
}

void ShopOfferInfo::Activate()
{
    ShopOfferData data;
    data.activationDateTime = _context.calendar.GetCurrentDateTimeUtc().Truncated({TimeSpan::TicksPerSecond});
    SetEnd(data);
    _context.record.shopOfferDataDictionary[_row->id] = data;
    _impression = ++_context.record.shopOfferImpressionDictionary[_row->id];
    _isOnCooldown = false;
    if (data.endDateTime != DateTime())
        _timer.Init(data.endDateTime);
    _isActive.SetValue(true);
    _isNew.SetValue(true);
}

void ShopOfferInfo::Rest(const DateTime& endUtc)
{
    _isOnCooldown = true;
    _timer.Init(endUtc);
}

// Not sold, and without a time.
void ShopOfferInfo::Stop()
{
    _timer.Complete(CountdownTimer::Callbacks::None);
    _context.record.shopOfferDataDictionary.Erase(_row->id);
    _isOnCooldown = false;
    _isNew.SetValue(false);
    _isActive.SetValue(false);
}

void ShopOfferInfo::OnGameAction(const GameActionTriggeredEvent& event)
{
    const bool isRunning = _isActive.GetValue() || _isOnCooldown;
    if (isRunning && Contains(_row->deactivateGameActionTriggers, event.gameActionId))
    {
        _context.events.RemoveListener<&ShopOfferInfo::OnGameAction>(this);
        return Stop();
    }
    if (!isRunning && CanPurchase() && Contains(_row->activateGameActionTriggers, event.gameActionId))
        Activate();
    if (_isActive.GetValue() && CanPurchase() && Contains(_row->forceGameActionTriggers, event.gameActionId))
        ForceTrigger(PurchaseReason::Forced, true);
}

void ShopOfferInfo::OnCountdownCompleted()
{
    if (_isActive.GetValue())
    {
        _isNew.SetValue(false);
        _isActive.SetValue(false);
        if (_row->cooldownDuration > 0)
            Rest(_context.record.shopOfferDataDictionary.Get(_row->id).cooldownEndDateTime);
        return;
    }
    _isOnCooldown = false;
    _context.record.shopOfferDataDictionary.Erase(_row->id);
    if (_row->activateGameActionTriggers.empty() && CanPurchase())
        Activate();
}

void ShopOfferInfo::MarkAsSeen()
{
    std::uint32_t& seen = _context.record.shopOfferLastImpressionSeenDictionary[_row->id];
    if (std::exchange(seen, _impression) != _impression)
        _isNew.SetValue(false);
}

void ShopOfferInfo::ProcessPurchase()
{
    if (_row->oneTimePurchase)
        Stop();
    else if (_row->cooldownDuration > 0)
    {
        const DateTime now = _context.calendar.GetCurrentDateTimeUtc();
        ShopOfferData& data = _context.record.shopOfferDataDictionary[_row->id];
        data.endDateTime = now;
        data.cooldownEndDateTime = now.AddSeconds(_row->cooldownDuration);
        const DateTime restUntil = data.cooldownEndDateTime;
        _isNew.SetValue(false);
        _isActive.SetValue(false);
        Rest(restUntil);
    }
    purchaseProcessed.Notify();
}

void ShopOfferInfo::ForceTrigger(PurchaseReason reason, bool requiresPlayerInputEnabled)
{
    forceTriggered.Notify(*this, reason, requiresPlayerInputEnabled);
}
