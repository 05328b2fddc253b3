// The stables: a horse a stall. The one in the light is the one that is spoken of, and can be ridden, bought or, if
// only the shop has it, looked at.
#pragma once

#include "engine/assets/LatestAsset.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/core/popups/BasePopup.hpp"

class Button;
class CanvasGroup;
class Config;
class CostButton;
class LevelLockDisplay;
class Localization;
class LocalizedText;
class ObjectChoice;
class PageView;
class Prototype;
class StatVisualsListDisplay;
class TrailhandService;
class UiStates;
class UiText;

// A stall with its horse. It steps into the light when it is chosen.
class HorseSlotDisplay : public Component
{
public:
    static void Describe(Fields<HorseSlotDisplay>& fields);

    void Setup(const HorseRow& horse, int number);
    // What is seen beside the first and the last one.
    void ShowEnds(bool isFirst, bool isLast);
    const HorseRow& GetHorse() const { return *_horse; }
    void SetChosen(bool isChosen, bool isAnimated);

private:
    void Light(float power);

    Needed<Templates> _templates;
    Needed<IAddressablesService> _assets;
    Needed<Tweens> _tweens;
    const HorseRow* _horse = nullptr;
    LatestAsset<const Prototype> _picture;
    float _power = 0; // 1: in full light

    Ref<ObjectChoice> _walls;
    Ref<GameObject> _place;
    Ref<CanvasGroup> _shade, _light;
    Ref<GameObject> _before, _after;
    Tween _lighting;
};

// Something before a screen that slides, which goes along at a pace of its own.
class DecorationsForegroundParallax : public Component
{
public:
    static void Describe(Fields<DecorationsForegroundParallax>& fields);

protected:
    void LateUpdate() override;

private:
    Ref<GameObject> _followed;
    float _speed = 1;
};

// What can be done with a horse. Awaited: only the shop has it, and that is not open yet.
DEFINE_ENUM(HorseState, Riding, Locked, ForSale, Premium, Awaited, Owned);

class HorseCollectionPopup : public BasePopup
{
public:
    static void Describe(Fields<HorseCollectionPopup>& fields);

protected:
    void OnShow() override;

private:
    void AddHorses();
    int FindFirstPage() const;
    HorseState GetState(const HorseRow& horse) const;
    void OnPageChanged(int page);
    // Name, numbers and buttons: all of the same horse at any moment.
    void ShowInfo();
    // The mission that opens the shop.
    std::string DescribeShopOpening() const;
    void Ride();
    void OpenOffer();

    Needed<const Config> _config;
    Needed<TrailhandService> _trailhand;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;

    TemplateName _stall;
    Ref<PageView> _pages;
    Ref<GameObject> _info;
    Ref<LocalizedText> _name;
    Ref<StatVisualsListDisplay> _stats;
    Ref<LevelLockDisplay> _lock;
    Ref<CostButton> _buy;
    Ref<Button> _ride, _offer;
    Ref<UiText> _awaited;
    Ref<UiStates> _states;
    std::vector<Ref<HorseSlotDisplay>> _stalls;
    const HorseRow* _shown = nullptr;
    Tween _swap;
};
