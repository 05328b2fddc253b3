// A wheel seen from its edge: a strip of prizes runs behind a window, slows down and stops with the one that is his
// below the hand. Until it was turned once, nobody leaves.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/LuckySpinner.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/core/popups/BasePopup.hpp"

class Clocks;
class Config;
class CostButton;
class CurrencyDisplay;
class Feedbacks;
class FlyUIElementService;
class GameplayManagementService;
class IRandom;
class Localization;
class LootService;
class LuckySpinnerService;
class RectTransform;

class LuckySpinnerPopup : public Popup<LuckySpinnerPopupPayload>
{
public:
    static void Describe(Fields<LuckySpinnerPopup>& fields);

    bool CanClose() const override;

protected:
    void OnShow() override;
    void OnHide() override;
    void Update() override;

private:
    enum class Turning
    {
        Idle, // drifts
        Spinning,
        SlowingDown,
        GettingReward // stands still
    };

    void BuildStrip();
    GameObject& AddCell(const RewardCollection& prize);
    void ShowButtons();
    void Begin(const RewardCollection& prize);
    void Move(float seconds);
    void SlowDown(float seconds);
    void Stop();
    Promise<> ShowPrize();
    void ShowFromChest(const RewardCollection& prize, float delay) const;

    Needed<LuckySpinnerService> _wheel;
    Needed<LootService> _loot;
    Needed<const Config> _config;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Needed<IRandom> _random;
    Needed<const Clocks> _clocks;
    Needed<Tweens> _tweens;
    Needed<const Localization> _texts;
    Needed<FlyUIElementService> _flights;
    Needed<GameplayManagementService> _gameplay;
    Needed<Feedbacks> _feedbacks;

    TemplateName _cell{"spin-cell"};
    Ref<GameObject> _strip, _hand, _closeButton;
    Ref<RectTransform> _window;
    std::vector<Ref<CostButton>> _buttons; // one for each way to spin
    Ref<CurrencyDisplay> _purse;
    int _loopsBeforeStopping = 2;
    int _itemPlace = 3; // of the first item
    float _pitch = 178; // from one prize to the next
    float _idleSpeed = 70, _spinSpeed = 1500, _closeEnough = 0.5f;

    std::vector<std::pair<RewardCollection, GameObject*>> _cells; // from left to right
    Turning _turning = Turning::Idle;
    RewardCollection _prize;     // of this spin
    GameObject* _goal = nullptr; // the cell that it stops at; others may show the same
    float _speed = 0;
    float _seconds = 0; // of this spin
    int _loops = 0;
    Tween _click; // of the hand, with each prize that passes
};
