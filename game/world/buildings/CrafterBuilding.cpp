#include "game/world/buildings/CrafterBuilding.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/levels/Commands.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/ui/LockBadge.hpp"

namespace
{
constexpr float OutOfStep = 0.15f; // seconds
}

// --- who works there

void CrafterNpc::Describe(Fields<CrafterNpc>& fields)
{
    fields.Add<&CrafterNpc::_bubbleNew>("bubbleNew");
    fields.Add<&CrafterNpc::_bubbleDone>("bubbleDone");
    fields.Add<&CrafterNpc::_idle>("idle");
    fields.Add<&CrafterNpc::_working>("working");
    fields.Add<&CrafterNpc::_hammer>("hammer").Optional();
    fields.Add<&CrafterNpc::_song>("song");
    fields.Add<&CrafterNpc::_along>("along");
}

void CrafterNpc::Setup(CrafterId crafter)
{
    _crafter = crafter;
    if (CrafterInfo* const info = _crafters->FindCrafter(crafter))
        info->changed.AddListener<&CrafterNpc::Refresh>(this);
    if (_hammer)
        _hammer->Called("OnHammerHit").AddListener<&CrafterNpc::OnHammerHit>(this);
}

void CrafterNpc::OnEnable()
{
    if (_crafter != CrafterId::None)
        Refresh();
}

bool CrafterNpc::IsBubbleActive() const
{
    return IsRunning() && (_bubbleNew->IsActiveSelf() || _bubbleDone->IsActiveSelf());
}

void CrafterNpc::Refresh()
{
    const bool isReady = _crafters->IsAnyReady(_crafter);
    const bool isWorking = _crafters->IsCrafting(_crafter);
    _bubbleDone->SetActive(isReady);
    _bubbleNew->SetActive(!isReady && _crafters->IsAnyNewInWorkshop(_crafter));
    for (const auto& figure : _idle)
        figure->SetActive(!isWorking);
    for (const auto& figure : _working)
        figure->SetActive(isWorking);
    if (isReady && !std::exchange(_wasReady, isReady) && IsRunning())
        _feedbacks->Play(*this, "crafted", {.at = GetObject().GetPosition()});
    _wasReady = isReady;
    Sing(isWorking);
}

void CrafterNpc::Sing(bool isWorking)
{
    if (_song.empty() || isWorking == _voice.IsPlaying() || (isWorking && !IsRunning()))
        return;
    if (isWorking)
        _voice = _audio->PlayFile(*this, Music::GetFile(_song.name),
                                  {.at = GetObject().GetPosition(),
                                   .fadeIn = 1,
                                   .from = _music->GetVoice().GetTime(),
                                   .loops = true,
                                   .track = AudioTrack::Music});
    else
        _voice.Stop(3);
}

// The music waits while he is elsewhere, and the song does not.
void CrafterNpc::Update()
{
    if (_along.empty() || !_voice.IsPlaying())
        return;
    const bool isAlong = _music->GetPiece() == _along.name;
    if (std::exchange(_isAlong, isAlong) != isAlong)
        _voice.SetVolume(isAlong ? 1 : 0, 1);
    const float time = _music->GetVoice().GetTime();
    if (isAlong && std::abs(time - _voice.GetTime()) > OutOfStep)
        _voice.SetTime(time);
}

void CrafterNpc::OnHammerHit()
{
    _feedbacks->Play(*this, "hammered", {.at = GetObject().GetPosition()});
}

// --- the place

void CrafterBuilding::Describe(Fields<CrafterBuilding>& fields)
{
    fields.Add<&CrafterBuilding::_crafterId>("crafter");
    fields.Add<&CrafterBuilding::_place>("place");
    fields.Add<&CrafterBuilding::_lock>("lock");
    fields.Add<&CrafterBuilding::_npc>("npc").Optional();
}

void CrafterBuilding::Awake()
{
    _crafter = _crafters->FindCrafter(_crafterId);
    _place->used.AddListener<&CrafterBuilding::Open>(this);
    if (_npc)
        _npc->Setup(_crafterId);
}

void CrafterBuilding::Start()
{
    if (!_crafter)
        return;
    _crafter->changed.AddListener<&CrafterBuilding::Refresh>(this);
    Refresh();
}

void CrafterBuilding::Open()
{
    _events->Ask(OpenPopup(WorkshopPopupPayload{_crafterId}));
}

void CrafterBuilding::Refresh()
{
    const UnlockableId id = _crafter->row->unlockableId;
    const bool isShown = _levels->IsUnlockableIdAcquired(id);
    _place->canInteract = _crafter->isFeatureUnlocked;
    if (!_crafter->isFeatureUnlocked)
        ShowLocked();
    else if (isShown || !_config->cameraSettings.cameraMovementWhenUnlockableIdIsUnlocked)
        ShowUnlocked(false);
    else if (!std::exchange(_isOnItsWay, true))
    {
        ShowLocked();
        ShowByCamera().IgnoreErrors();
    }
}

void CrafterBuilding::ShowLocked()
{
    if (_npc)
        _npc->SetActive(false);
    if (const auto lock = _levels->FindUnlockableLevelLock(_crafter->row->unlockableId))
        _lock->Setup(*lock);
    _lock->SetLockedState(true, false);
}

void CrafterBuilding::ShowUnlocked(bool isAnimated)
{
    if (_npc)
        _npc->SetActive(true);
    if (isAnimated)
        _feedbacks->Play(*this, "built", {.at = GetObject().GetPosition()});
    _lock->SetLockedState(false, isAnimated);
    _levels->AddAcquiredUnlockableId(_crafter->row->unlockableId);
    _place->showsPrompt = !_npc || !_npc->IsBubbleActive();
}

Promise<> CrafterBuilding::ShowByCamera()
{
    const Promise<> turn = _attention->GetTurn(Attention::Camera);
    co_await turn;
    const Promise<> shown = _commands->ShowPlace(GetObject(), &CameraSettings::cameraSecondsPauseOnBuilding,
                                                 IfThere<&CrafterBuilding::ShowUnlocked>(this, true));
    co_await shown;
}

// --- what works along

void WorkStation::Describe(Fields<WorkStation>& fields)
{
    fields.Add<&WorkStation::_category>("category");
    fields.Add<&WorkStation::_work>("work");
}

void WorkStation::Start()
{
    for (const auto& [crafter, name] : MembersOf<CrafterId>())
        if (CrafterInfo* const info = _crafters->FindCrafter(crafter))
            info->changed.AddListener<&WorkStation::Refresh>(this);
    Refresh();
}

void WorkStation::Refresh()
{
    bool isWorking = false;
    for (const auto& [crafter, name] : MembersOf<CrafterId>())
        isWorking |= _crafters->IsCrafting(crafter, _category);
    _work->SetActive(isWorking);
}
