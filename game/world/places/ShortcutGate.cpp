#include "game/world/places/ShortcutGate.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/TollService.hpp"
#include "game/ui/LockBadge.hpp"

void ShortcutGate::Describe(Fields<ShortcutGate>& fields)
{
    fields.Add<&ShortcutGate::_gate>("gate");
    fields.Add<&ShortcutGate::_closed>("closed");
    fields.Add<&ShortcutGate::_open>("open");
    fields.Add<&ShortcutGate::_sign>("sign");
    fields.Add<&ShortcutGate::_lock>("lock");
    fields.Add<&ShortcutGate::_padlocks>("padlocks");
    fields.Add<&ShortcutGate::_place>("place");
    fields.Add<&ShortcutGate::_delayBeforeOpening>("delayBeforeOpening", AtLeast(0));
}

bool ShortcutGate::IsOpen() const
{
    return Contains(_record->shortcutGatesOpen, _gate.id);
}

int ShortcutGate::CountPadlocks() const
{
    return _row->videosToOpen - _record->shortcutGatesVideosWatched.Get(_gate.id);
}

void ShortcutGate::Start()
{
    _row = _config->shortcutGates.Find(_gate.id);
    _place->canInteract = false;
    if (!_row)
        return Log::Warning("The gate {} stays shut: the balance does not know it.", _gate.id);
    _lock->Setup(_row->levelLock);
    _place->used.AddListener<&ShortcutGate::Use>(this);
    _events->AddListener<&ShortcutGate::OnLevelUp>(this);
    // The balance may want fewer videos than it did.
    if (CountPadlocks() <= 0)
        AddOnce(_record->shortcutGatesOpen, _gate.id);
    for (std::size_t i = 0; i < _padlocks.size(); ++i)
        _padlocks[i]->SetActive(static_cast<int>(i) < CountPadlocks());
    UpdateDisplay();
}

void ShortcutGate::UpdateDisplay()
{
    const bool isUnlocked = _levels->IsUnlocked(_row->levelLock), isOpen = IsOpen();
    _lock->SetLockedState(!isUnlocked && !isOpen, false);
    _sign->SetActive(isUnlocked);
    _closed.SetShut(!isOpen);
    _open->SetActive(isOpen);
    _place->canInteract = isUnlocked && !isOpen;
}

void ShortcutGate::OnLevelUp(const ProgressionLevelUpEvent& event)
{
    if (event.levelLockType == _row->levelLock.levelLockType && !IsOpen())
        UpdateDisplay();
}

void ShortcutGate::Use()
{
    Toll toll{.id = _gate.id,
              .popupId = _row->adOrCurrencyPopupSettingsId,
              .videoText = "STR_OPEN",
              .cost = {.isVideo = true},
              .reason = RewardChangeReason::OpenShortcut};
    toll.isThere = [record = _record, id = _gate.id] {
        return !Contains(record->shortcutGatesOpen, id);
    };
    _tolls->Ask(
        toll,
        [record = _record, id = _gate.id, needed = _row->videosToOpen] {
            AdventureData& data = *record;
            if (++data.shortcutGatesVideosWatched[id] >= needed)
                AddOnce(data.shortcutGatesOpen, id);
        },
        IfThere<&ShortcutGate::OnPadlockKnockedOff>(this));
}

void ShortcutGate::OnPadlockKnockedOff()
{
    const auto padlock = std::find_if(_padlocks.rbegin(), _padlocks.rend(),
                                      [](const Ref<GameObject>& each) { return each && each->IsActiveSelf(); });
    if (padlock != _padlocks.rend())
    {
        (*padlock)->SetActive(false);
        _feedbacks->Play(*this, "padlock", {.at = (*padlock)->GetPosition()});
    }
    if (!IsOpen())
        return;
    _place->canInteract = false;
    _calls->In(*this, Clock::Frame, _delayBeforeOpening, [this] { Open(); });
}

void ShortcutGate::Open()
{
    _feedbacks->Play(*this, "gate-open", {.at = GetObject().GetPosition()});
    UpdateDisplay();
}
