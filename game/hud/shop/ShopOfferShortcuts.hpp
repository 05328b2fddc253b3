// The offers that run now, beside the game: two rows, of which one column shows. It moves on by itself, and a button
// opens the others. A tap on one shows that offer.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"

class AddressableImage;
class Config;
class Localization;
class RectTransform;
class RoundedPolygon;
class ShopOfferInfo;
class ShopService;
class UiText;

class ShopOfferShortcutDisplay : public Component
{
public:
    static void Describe(Fields<ShopOfferShortcutDisplay>& fields);

    void Setup(ShopOfferInfo& offer);
    const ShopOfferInfo* GetOffer() const { return _offer; }
    int GetPriority() const;

private:
    void Open();
    void ShowTime(double seconds);

    Needed<const Localization> _texts;
    Ref<RoundedPolygon> _backplate;
    Ref<AddressableImage> _keyArt;
    Ref<GameObject> _timer;
    Ref<UiText> _timerText;
    ShopOfferInfo* _offer = nullptr;
};

class ShopOfferShortcutPanel : public Component
{
public:
    static void Describe(Fields<ShopOfferShortcutPanel>& fields);

protected:
    void Awake() override;

private:
    static constexpr std::size_t Rows = 2;

    void Begin();
    void OnOffersChanged();
    bool Shows(const ShopOfferInfo& offer) const;
    std::size_t CountColumns() const { return _cells.size() / Rows; }
    // Where they stand when the first column has moved on by that part.
    void Place(float moved);
    void WaitToCycle();
    void Cycle();
    void Toggle();
    void SetWidth(float columns);

    Needed<ShopService> _shop;
    Needed<const Config> _config;
    Needed<Templates> _templates;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    Ref<GameObject> _container;
    Ref<RectTransform> _view;
    Ref<GameObject> _shortcuts, _toggle, _arrow;
    Ref<GameObject> _board; // behind them while all are shown
    TemplateName _shortcut;
    Vector2 _step{92, 92}; // from one to the next, in units

    std::vector<Ref<ShopOfferShortcutDisplay>> _cells; // column by column; null where the last one is not full
    bool _isExpanded = false;
    DelayedCall _nextCycle;
    Tween _tween;
};
