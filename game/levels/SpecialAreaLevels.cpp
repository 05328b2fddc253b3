#include "game/levels/SpecialAreaLevels.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/Camera.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
constexpr float DuelView = 1.18f;      // of the usual height
constexpr Vector2 DuelOffset{0, 0.5f}; // the display takes more at the top
constexpr float ThroneView = 11;       // world units: all of it, and what lies before it
constexpr Vector2 ThroneOffset{0, 2};
constexpr float FallView = 8.5f; // world units
constexpr float FallPace = 0.3f, FallSeconds = 1.1f;
} // namespace

// --- the clock

// Nothing asks for the player's attention by itself: the clock would run on.
void SpecialAreaLevel::Awake()
{
    _attentionKept = _attention->Keep(Attention::Camera);
    _timer.countdownCompleted.AddListener<&SpecialAreaLevel::OnTimeOver>(this);
    _events->AddListener<&SpecialAreaLevel::OnTrailhandKilled>(this);
    _events->AddListener<&SpecialAreaLevel::OnTransitionFinished>(this);
}

void SpecialAreaLevel::OnTransitionFinished(const GameLevelLoadedTransitionFinishedEvent&)
{
    if (!std::exchange(_hasBegun, true))
        Begin();
}

void SpecialAreaLevel::StartClock(float seconds)
{
    _timer.Init(seconds);
}

int SpecialAreaLevel::GetHurrySeconds() const
{
    return _config->worldSettings.finishingAnimationTriggerSecond;
}

bool SpecialAreaLevel::End()
{
    if (std::exchange(_hasEnded, true))
        return false;
    _timer.Complete(CountdownTimer::Callbacks::None);
    return true;
}

void SpecialAreaLevel::SpareHero()
{
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        _safety = hero->GetHealth().MakeInvulnerable("the fight is over");
}

void SpecialAreaLevel::GoHome(const std::string& why)
{
    Log::Warning("{} The hero goes home.", why);
    _hasEnded = true;
    _commands->FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::Default).IgnoreErrors();
}

void SpecialAreaLevel::OnTimeOver()
{
    if (!End())
        return;
    SpareHero();
    Finish(SpecialAreaLevelResult::TimerExpired);
}

void SpecialAreaLevel::OnTrailhandKilled(const TrailhandKilledEvent&)
{
    if (End())
        Finish(SpecialAreaLevelResult::TrailhandKilled);
}

// --- the gang

void BossAreaLevel::Awake()
{
    SpecialAreaLevel::Awake();
    _events->AddListener<&BossAreaLevel::OnLevelLoaded>(this);
}

void BossAreaLevel::HideHero()
{
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        _hiddenHero = hero->Hide("the boss is to be seen");
}

void BossAreaLevel::Begin()
{
    const auto levels = GetObject().GetScene().FindAll<GameLevel>();
    _biome = levels.empty() ? BiomeId::None : levels.front()->GetBiomeId();
    _row = _config->bossAreas.Find(_biome);
    if (!_row)
        return GoHome("The balance has no boss for the camp of " + std::string(NameOf(_biome)) + ".");
    _events->AddListener<&BossAreaLevel::OnKilled>(this);
    _adventure->AttemptBiomeBoss(_biome);
    _view = ZoomCamera(*_events, "the ring", {DuelView, DuelOffset});
    ShowBoss().IgnoreErrors();
}

NonPlayerEntity* BossAreaLevel::FindBoss() const
{
    for (const Ref<Entity>& foe : _gameplay->GetPredatorAndEnemyEntities())
        if (auto* const creature = dynamic_cast<NonPlayerEntity*>(foe.Get());
            creature && creature->GetId() == _row->bossEntityId)
            return creature;
    return nullptr;
}

// Nobody moves until the player has seen whom he came for.
Promise<> BossAreaLevel::ShowBoss()
{
    const Ref<NonPlayerEntity> boss(FindBoss());
    if (boss)
    {
        const Promise<> shown = _commands->ShowByCamera({.target = &boss->GetObject(),
                                                         .speed = 14,
                                                         .height = ThroneView,
                                                         .offset = ThroneOffset,
                                                         .blocksPlayerInput = true,
                                                         .hidesHud = true,
                                                         .hidesTrailhand = true},
                                                        1, nullptr);
        co_await shown;
    }
    if (boss)
        _view = ZoomCamera(*_events, "a duel", {DuelView, DuelOffset, &boss->GetObject()});
    _hiddenHero.Release();
    StartClock(static_cast<float>(_row->bossTime));
    _events->Raise(BossLevelStartedEvent{_timer, GetHurrySeconds(), boss.Get()});
}

void BossAreaLevel::OnKilled(const NonPlayerEntityKilledEvent& event)
{
    if (event.entity.GetId() != _row->bossEntityId)
        return;
    Win();
    ShowFall(&event.entity.GetObject()).IgnoreErrors();
}

// For a moment nothing else counts: time nearly stands still, and what is left of his gang looks on.
Promise<> BossAreaLevel::ShowFall(Ref<GameObject> boss)
{
    HideHero();
    _feedbacks->Play(*this, "boss-falls", {.at = boss->GetPosition()});
    _events->Ask(SetCameraTargetEvent{
        .target = boss, .speed = 20, .maxTime = 0.5f, .height = FallView, .waitsForPopups = false, .hidesHud = true});
    const Hold slowness = _time->AddTimeScaleOverride("a boss falls", FallPace);
    const Promise<> moment = _calls->Wait(Clock::Frame, FallSeconds);
    co_await moment;
}

// What he leaves is the player's as he falls, whatever comes then. The window only shows it.
void BossAreaLevel::Win()
{
    if (_adventure->IsBiomeBossCompleted(_biome))
        return;
    const bool isInTime = End();
    const RewardCollection spoils{_row->currencyRewards, _row->itemRewards, _row->abstractRewards};
    const bool hasRoom = _items->CountEmptySlots(ItemContainerType::Saddlebag) >= std::ssize(spoils.itemRewards);
    SpareHero();
    _events->Together([&] {
        _adventure->CompleteBiomeBoss(_biome);
        _rewards->Give(spoils, {RewardChangeReason::BossDefeated, std::string(NameOf(_row->bossEntityId))});
        if (isInTime)
            Finish(SpecialAreaLevelResult::EnemiesDefeated);
    });
    _commands->ShowSpoils({spoils, _row->bossEntityId, !hasRoom}).IgnoreErrors();
}

void BossAreaLevel::Finish(SpecialAreaLevelResult result)
{
    _events->Raise(BossLevelFinishedEvent{_biome, result});
    if (result == SpecialAreaLevelResult::TimerExpired)
        _events->Ask(OpenPopup(LevelTimerFinishedPopupPayload{LevelLoadReason::BossTimerFinished}));
}

// --- the cave

void PredatorCaveAreaLevel::Begin()
{
    const Scene& scene = GetObject().GetScene();
    _row = _caves->FindCurrentCave(scene.GetName());
    if (!_row)
        return GoHome("The balance has no cave that leads to " + scene.GetName() + ".");
    _groups = scene.FindAll<GroupSpawner>();
    for (GroupSpawner* const group : _groups)
        group->allEntityRemoved.AddListener<&PredatorCaveAreaLevel::OnGroupRemoved>(this);
    StartClock(static_cast<float>(_row->caveSecondsDuration));
    _events->Raise(PredatorCaveStartedEvent{_timer, GetHurrySeconds()});
}

void PredatorCaveAreaLevel::OnGroupRemoved(GroupSpawner&)
{
    if (std::ranges::all_of(_groups, &GroupSpawner::IsCleared) && End())
        Finish(SpecialAreaLevelResult::EnemiesDefeated);
}

void PredatorCaveAreaLevel::Finish(SpecialAreaLevelResult result)
{
    if (!_row)
        return;
    _caves->Finish(*_row, result == SpecialAreaLevelResult::EnemiesDefeated);
    LetAttentionGo();
    _events->Raise(PredatorCaveFinishedEvent{_row->id, result});
    if (result == SpecialAreaLevelResult::TimerExpired)
        _events->Ask(OpenPopup(LevelTimerFinishedPopupPayload{LevelLoadReason::PredatorCaveTimerFinished}));
}
