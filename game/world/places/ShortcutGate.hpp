// A gate across a short way. From a level of the hero on, videos knock off its padlocks, one each; then it stands open
// for good.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/config/RowName.hpp"
#include "game/contracts/Experience.hpp"
#include "game/world/places/Gates.hpp"

class Config;
class LevelLockDisplay;
class LevelProgressionService;
class ManualInteractable;
class TollService;
struct AdventureData;
struct ShortcutGateRow;

class ShortcutGate : public Component
{
public:
    static void Describe(Fields<ShortcutGate>& fields);

    const std::string& GetId() const { return _gate.id; }

protected:
    void Start() override;

private:
    int CountPadlocks() const;
    bool IsOpen() const;
    void UpdateDisplay();
    void OnLevelUp(const ProgressionLevelUpEvent& event);
    void Use();
    void OnPadlockKnockedOff();
    void Open();

    Needed<const Config> _config;
    Needed<AdventureData> _record;
    Needed<const LevelProgressionService> _levels;
    Needed<TollService> _tolls;
    Needed<DelayedCalls> _calls;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;

    RowName<"shortcutGateSettings"> _gate;
    GateFence _closed;
    Ref<GameObject> _open, _sign;
    Ref<LevelLockDisplay> _lock;
    std::vector<Ref<GameObject>> _padlocks; // the last one falls first
    Ref<ManualInteractable> _place;
    float _delayBeforeOpening = 0.5f;

    const ShortcutGateRow* _row = nullptr;
};
