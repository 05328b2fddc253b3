#include "game/hud/shop/ShopOfferShortcuts.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/polygon/RoundedPolygon.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/shop/offers/ShopService.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

// --- shortcut

void ShopOfferShortcutDisplay::Describe(Fields<ShopOfferShortcutDisplay>& fields)
{
    fields.Add<&ShopOfferShortcutDisplay::_backplate>("backplate");
    fields.Add<&ShopOfferShortcutDisplay::_keyArt>("keyArt");
    fields.Add<&ShopOfferShortcutDisplay::_timer>("timer");
    fields.Add<&ShopOfferShortcutDisplay::_timerText>("timerText");
}

void ShopOfferShortcutDisplay::Setup(ShopOfferInfo& offer)
{
    _offer = &offer;
    const ShopOfferRow& row = offer.GetShopOfferSettings();
    _keyArt->Setup(row.shortcutKeyArt);
    if (const auto colour = ParseColour(row.shortcutColor))
    {
        BodySettings body = _backplate->GetBody();
        body.colour = *colour;
        _backplate->SetBody(body);
    }
    _timer->SetActive(row.activeDuration > 0);
    offer.GetCountdownTimer().GetSeconds().Bind<&ShopOfferShortcutDisplay::ShowTime>(this);
    GetObject().Get<Button>().tapped.AddListener<&ShopOfferShortcutDisplay::Open>(this);
}

int ShopOfferShortcutDisplay::GetPriority() const
{
    return _offer->GetShopOfferSettings().priority;
}

void ShopOfferShortcutDisplay::Open()
{
    _offer->ForceTrigger(PurchaseReason::Shortcut, false);
}

void ShopOfferShortcutDisplay::ShowTime(double seconds)
{
    _timerText->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown, {.maxParts = 2}));
}

// --- panel

void ShopOfferShortcutPanel::Describe(Fields<ShopOfferShortcutPanel>& fields)
{
    fields.Add<&ShopOfferShortcutPanel::_container>("container");
    fields.Add<&ShopOfferShortcutPanel::_view>("view");
    fields.Add<&ShopOfferShortcutPanel::_shortcuts>("shortcuts");
    fields.Add<&ShopOfferShortcutPanel::_toggle>("toggle");
    fields.Add<&ShopOfferShortcutPanel::_arrow>("arrow");
    fields.Add<&ShopOfferShortcutPanel::_board>("board");
    fields.Add<&ShopOfferShortcutPanel::_shortcut>("shortcut");
    fields.Add<&ShopOfferShortcutPanel::_step>("step");
}

void ShopOfferShortcutPanel::Awake()
{
    _container->SetActive(false);
    _toggle->Get<Button>().tapped.AddListener<&ShopOfferShortcutPanel::Toggle>(this);
    if (_shop->GetIsFeatureUnlocked().GetValue())
        Begin();
    else
        _shop->GetIsFeatureUnlocked().Bind<&ShopOfferShortcutPanel::Begin>(this, false);
}

void ShopOfferShortcutPanel::Begin()
{
    for (const auto& offer : _shop->GetOffers())
        offer->GetIsActive().Bind<&ShopOfferShortcutPanel::OnOffersChanged>(this, false);
    OnOffersChanged();
}

bool ShopOfferShortcutPanel::Shows(const ShopOfferInfo& offer) const
{
    return std::ranges::any_of(_cells, [&](const auto& cell) { return cell && cell->GetOffer() == &offer; });
}

// Offers that have ended make room for others. By their priority, as many as the balance allows.
void ShopOfferShortcutPanel::OnOffersChanged()
{
    _tween.Complete();
    std::erase_if(_cells, [](const Ref<ShopOfferShortcutDisplay>& cell) {
        const bool isOver = !cell || !cell->GetOffer()->GetIsActive().GetValue();
        if (cell && isOver)
            cell->GetObject().Destroy();
        return isOver;
    });
    const auto most = static_cast<std::size_t>(std::max(_config->hudSettings.maxShopOfferShortcuts, 0));
    for (ShopOfferInfo* const offer : _shop->GetActiveOffers())
    {
        if (_cells.size() >= most)
            break;
        if (!offer->GetShopOfferSettings().shouldDisplayShortcut || Shows(*offer))
            continue;
        auto& cell = _templates->Create<ShopOfferShortcutDisplay>(_shortcut, _shortcuts.Get());
        cell.Setup(*offer);
        _cells.emplace_back(&cell);
    }
    std::ranges::stable_sort(_cells, {}, [](const auto& cell) { return cell->GetPriority(); });
    if (_cells.size() % Rows)
        _cells.emplace_back();

    _container->SetActive(!_cells.empty());
    _isExpanded &= CountColumns() > 1;
    _board->Get<CanvasGroup>().SetAlpha(_isExpanded ? 1 : 0);
    _toggle->SetActive(CountColumns() > 1);
    SetWidth(_isExpanded ? static_cast<float>(CountColumns()) : 1);
    Place(0);
    WaitToCycle();
}

void ShopOfferShortcutPanel::SetWidth(float columns)
{
    _view->SetSizeDelta({columns * _step.x, static_cast<float>(Rows) * _step.y});
    _arrow->SetLocalScale({_isExpanded ? -1.0f : 1.0f, 1.0f});
}

void ShopOfferShortcutPanel::Place(float moved)
{
    for (std::size_t i = 0; i < _cells.size(); ++i)
        if (_cells[i])
            _cells[i]->GetObject().Get<RectTransform>().SetAnchoredPosition(
                {(static_cast<float>(i / Rows) - moved) * _step.x, -static_cast<float>(i % Rows) * _step.y});
}

void ShopOfferShortcutPanel::WaitToCycle()
{
    _nextCycle.Cancel();
    if (!_isExpanded && CountColumns() > 1)
        _nextCycle =
            _calls->In(*this, Clock::Game, _config->hudSettings.shortcutCycleTimeInSeconds, [this] { Cycle(); });
}

void ShopOfferShortcutPanel::Cycle()
{
    constexpr float SlideTime = 0.5f;
    _tween = _tweens->Play(
        *this, Sequence().Append([this](float part) { Place(part); }, SlideTime, Ease::InOutSine).Call([this] {
            std::ranges::rotate(_cells, _cells.begin() + Rows);
            Place(0);
            WaitToCycle();
        }));
}

void ShopOfferShortcutPanel::Toggle()
{
    constexpr float PanelAnimationDuration = 0.3f;
    _tween.Complete();
    _isExpanded = !_isExpanded;
    const auto all = static_cast<float>(CountColumns());
    const float from = _isExpanded ? 1 : all, to = _isExpanded ? all : 1;
    const auto widen = [this, from, to](float part) {
        SetWidth(from + (to - from) * part);
    };
    // It gives a little as it opens and shuts.
    const auto nudge = [this, home = _view->GetAnchoredPosition(), by = _isExpanded ? -10.0f : 5.0f](float part) {
        _view->SetAnchoredPosition(home + Vector2(by * std::sin(part * std::numbers::pi_v<float>), 0));
    };
    _tween =
        _tweens->Play(*this, Sequence()
                                 .Append(widen, PanelAnimationDuration, _isExpanded ? Ease::OutBack : Ease::OutExpo)
                                 .Join(nudge, PanelAnimationDuration)
                                 .Join(FadeTo(*_board, _isExpanded ? 1 : 0), PanelAnimationDuration));
    WaitToCycle();
}
