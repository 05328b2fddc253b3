// A chest with a lucky wheel in it. Its owner unlocks it; once its screen has closed it stays open.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Signal.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/config/RowName.hpp"

class ManualInteractable;

DEFINE_ENUM(LuckySpinnerInteractableState, Locked, Unlocked, Open);

class LuckySpinnerInteractable : public Component
{
public:
    static void Describe(Fields<LuckySpinnerInteractable>& fields);

    void Setup(const std::string& luckySpinnerId) { _spinner.id = luckySpinnerId; }
    void SetState(LuckySpinnerInteractableState state);

    Signal<> luckySpinnerPopupHidden;

protected:
    void Awake() override;

private:
    void Use();
    void OnPopupHidden();

    Needed<EventManager> _events;
    RowName<"luckySpinnersSettings"> _spinner;
    Ref<GameObject> _lockedVisuals, _unlockedVisuals, _openVisuals;
    Ref<ManualInteractable> _place;
};
