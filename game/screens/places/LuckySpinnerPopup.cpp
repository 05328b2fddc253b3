#include "game/screens/places/LuckySpinnerPopup.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/KeyTap.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/progression/LuckySpinnerService.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/SpinCell.hpp"

namespace
{
constexpr float LongestSpin = 12; // seconds, whatever the strip does
constexpr float SecondsBetweenPrizes = 1;
} // namespace

void LuckySpinnerPopup::Describe(Fields<LuckySpinnerPopup>& fields)
{
    fields.Add<&LuckySpinnerPopup::_cell>("cell");
    fields.Add<&LuckySpinnerPopup::_strip>("strip");
    fields.Add<&LuckySpinnerPopup::_window>("window");
    fields.Add<&LuckySpinnerPopup::_hand>("hand");
    fields.Add<&LuckySpinnerPopup::_closeButton>("closeButton");
    fields.Add<&LuckySpinnerPopup::_buttons>("buttons");
    fields.Add<&LuckySpinnerPopup::_purse>("purse");
    fields.Add<&LuckySpinnerPopup::_loopsBeforeStopping>("loopsBeforeStopping", AtLeast(1));
    fields.Add<&LuckySpinnerPopup::_itemPlace>("itemPlace", AtLeast(0));
    fields.Add<&LuckySpinnerPopup::_pitch>("pitch", AtLeast(10));
    fields.Add<&LuckySpinnerPopup::_idleSpeed>("idleSpeed", AtLeast(0));
    fields.Add<&LuckySpinnerPopup::_spinSpeed>("spinSpeed", AtLeast(100));
    fields.Add<&LuckySpinnerPopup::_closeEnough>("closeEnough", AtLeast(0));
}

void LuckySpinnerPopup::OnShow()
{
    if (!_wheel->Begin(GetPayload().luckySpinnerId))
        return Hide();
    _wheel->spun.AddListener<&LuckySpinnerPopup::Begin>(this);
    BuildStrip();
    ShowButtons();
}

bool LuckySpinnerPopup::CanClose() const
{
    return _turning == Turning::Idle && (_wheel->GetSpinsDone() > 0 || _wheel->GetPrizes().empty());
}

// --- the strip

GameObject& LuckySpinnerPopup::AddCell(const RewardCollection& prize)
{
    GameObject& cell = _templates->Create(_cell, _strip.Get());
    cell.Get<SpinCell>().Show(prize);
    _cells.emplace_back(prize, &cell);
    return cell;
}

// Money, things and plans in any order, with a thing near the beginning; and money again until the window is full.
void LuckySpinnerPopup::BuildStrip()
{
    const RewardCollection all = _loot->GetPossibleRewards(*_config->luckySpinners.Find(_wheel->GetId()));
    for (const CurrencyAmount& money : all.currencyRewards)
        AddCell({{money}, {}, {}});
    for (const ItemAmount& item : all.itemRewards)
        AddCell({{}, {item}, {}});
    for (const AbstractRewardAmount& reward : all.abstractRewards)
        AddCell({{}, {}, {reward}});
    const CurrencyAmount filler = *_random->Pick(all.currencyRewards);
    while (static_cast<float>(_cells.size()) * _pitch < _window->GetSize().x + _pitch)
        AddCell({{filler}, {}, {}});
    _random->Shuffle(_cells);
    const auto item = std::ranges::find_if(_cells, [](const auto& cell) { return !cell.first.itemRewards.empty(); });
    if (item != _cells.end())
        std::iter_swap(item, _cells.begin() + std::min<std::ptrdiff_t>(_itemPlace, std::ssize(_cells) - 1));
    float x = -_window->GetSize().x / 2;
    for (const auto& [prize, cell] : _cells)
    {
        cell->SetLocalPosition({x, 0});
        x += _pitch;
    }
}

void LuckySpinnerPopup::Update()
{
    const float seconds = _clocks->GetDelta(Clock::Frame);
    if (_cells.empty() || _turning == Turning::GettingReward)
        return;
    if (_turning == Turning::SlowingDown)
        SlowDown(seconds);
    if (_turning != Turning::Idle && (_seconds += seconds) > LongestSpin)
        Stop();
    if (_turning != Turning::GettingReward)
        Move(_turning == Turning::Idle ? _idleSpeed * seconds : _speed * seconds);
}

// To the left. Whoever leaves there comes back at the right.
void LuckySpinnerPopup::Move(float way)
{
    const auto passed = [this](float x) {
        return std::floor((x + _pitch / 2) / _pitch);
    };
    const float first = _cells.front().second->GetLocalPosition().x;
    if (_turning != Turning::Idle && passed(first) != passed(first - way))
    {
        _click.Complete();
        _click = _tweens->Play(*this, PunchTurn(*_hand, 9, 4), 0.16f, Ease::Linear).On(Clock::Frame);
        _feedbacks->Play(*this, "wheel-click");
    }
    for (const auto& [prize, cell] : _cells)
        cell->SetLocalPosition(cell->GetLocalPosition() - Vector2(way, 0));
    if (_cells.front().second->GetLocalPosition().x >= -(_window->GetSize().x + _pitch) / 2)
        return;
    _cells.front().second->SetLocalPosition({_cells.back().second->GetLocalPosition().x + _pitch, 0});
    std::ranges::rotate(_cells, _cells.begin() + 1);
    if (_turning == Turning::Spinning && _cells.back().second == _goal && ++_loops >= _loopsBeforeStopping)
        _turning = Turning::SlowingDown;
}

// Just so much that the cell with his prize comes to rest below the hand.
void LuckySpinnerPopup::SlowDown(float seconds)
{
    const float distance = _goal->GetLocalPosition().x;
    if (distance > _closeEnough)
        _speed -= _speed * _speed / (2 * distance) * seconds;
    if (distance <= _closeEnough || _speed <= 1)
        Stop();
}

// --- a spin

void LuckySpinnerPopup::ShowButtons()
{
    const std::vector<Cost> ways = _turning == Turning::Idle ? _wheel->GetWays() : std::vector<Cost>();
    for (std::size_t i = 0; i < _buttons.size(); ++i)
    {
        _buttons[i]->SetActive(i < ways.size());
        if (i >= ways.size())
            continue;
        _buttons[i]->Setup(
            ways[i],
            [this, way = ways[i]] {
                if (_turning == Turning::Idle && !IsHiding())
                    _wheel->Spin(way);
            },
            std::string(_texts->Get("STR_SPIN")));
        if (auto* const keys = _buttons[i]->GetObject().Find<KeyTap>())
            keys->SetEnabled(ways[i].GetType() == CostType::Free); // or another press would pay for the next spin
    }
    _closeButton->SetActive(CanClose());
}

// The purse shows neither price nor prize before the wheel does.
void LuckySpinnerPopup::Begin(const RewardCollection& prize)
{
    _prize = prize;
    const auto cell = std::ranges::find(_cells, prize, &std::pair<RewardCollection, GameObject*>::first);
    _goal = cell == _cells.end() ? nullptr : cell->second;
    _speed = _spinSpeed;
    _seconds = 0;
    _loops = 0;
    _turning = Turning::Spinning;
    _purse->SetEnabled(false);
    ShowButtons();
}

void LuckySpinnerPopup::Stop()
{
    _turning = Turning::GettingReward;
    ShowPrize().IgnoreErrors();
}

Promise<> LuckySpinnerPopup::ShowPrize()
{
    const auto wait = [this] {
        const Promise<> pause;
        _tweens->Play(*this, Sequence().Pause(0.5f).Call([pause] { pause.Resolve(); })).On(Clock::Frame);
        return pause;
    };
    const Promise<> stands = wait();
    co_await stands;
    const RequestPopupEvent request = OpenPopup(ResourcesClaimPopupPayload{_prize, true});
    _events->Ask(request);
    const Promise<> seen;
    request.hidden.Finally(*this, [seen] { seen.Resolve(); });
    co_await seen;
    // The price comes up where he tapped to go on: a second tap must not pay it.
    const Promise<> letsGo = wait();
    co_await letsGo;
    _purse->SetEnabled(true);
    _turning = Turning::Idle;
    if (_wheel->GetWays().empty())
        Hide();
    else
        ShowButtons();
}

// --- afterwards

// All of it is his already; now it is seen to come out of the chest.
void LuckySpinnerPopup::OnHide()
{
    if (!GetPayload().chest)
        return;
    for (int i = 0; i < _wheel->GetSpinsDone(); ++i)
        ShowFromChest(_wheel->GetPrizes()[static_cast<std::size_t>(i)], SecondsBetweenPrizes * static_cast<float>(i));
}

void LuckySpinnerPopup::ShowFromChest(const RewardCollection& prize, float delay) const
{
    GameObject& chest = *GetPayload().chest;
    for (const CurrencyAmount& money : prize.currencyRewards)
        _events->Ask(GetCurrencyRewardEvent{.currencyAmount = money,
                                            .collectPosition = chest.GetPosition(),
                                            .why = {RewardChangeReason::LuckySpinner, _wheel->GetId()},
                                            .secondsDelay = delay,
                                            .isVisualsOnly = true});
    TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (hero)
        for (const ItemAmount& item : prize.itemRewards)
            _flights->Show("flying-item", {.sprite = std::string(NameOf(item.itemId)),
                                           .source = &chest,
                                           .sourceOffset = {0, 0.6f},
                                           .target = &hero->GetObject(),
                                           .targetOffset = {0, 1},
                                           .delay = delay});
}
