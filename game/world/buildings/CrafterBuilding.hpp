// Where things are made, with whoever makes them before it. It is shut until the hero's level opens it: then the camera
// comes by, once, and the worker steps out. A use opens the workshop.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Voice.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

class Animator;
class Audio;
class CommandController;
class Config;
class CraftersService;
class EventManager;
class IPlayerAttention;
class LevelLockDisplay;
class LevelProgressionService;
class ManualInteractable;
class Music;
struct CrafterInfo;

// A crafter of the ranch: what is new or ready stands in a bubble over his head.
class CrafterNpc : public Component
{
public:
    static void Describe(Fields<CrafterNpc>& fields);

    void Setup(CrafterId crafter);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    bool IsBubbleActive() const;

protected:
    void Start() override { Refresh(); }
    void OnEnable() override;
    void Update() override;

private:
    void Refresh();
    void Sing(bool isWorking);
    void OnHammerHit();

    Needed<CraftersService> _crafters;
    Needed<Feedbacks> _feedbacks;
    Needed<Audio> _audio;
    Needed<Music> _music;
    CrafterId _crafter = CrafterId::None;
    Ref<GameObject> _bubbleNew, _bubbleDone;
    std::vector<Ref<GameObject>> _idle, _working; // as they stand about, and at work
    Ref<Animator> _hammer;                        // is heard at each blow
    NameIn<Music> _song;                          // hummed at work, in step with this piece of music:
    NameIn<Music> _along;
    bool _isAlong = true;
    Voice _voice;
    bool _wasReady = false;
};

class CrafterBuilding : public Component
{
public:
    static void Describe(Fields<CrafterBuilding>& fields);

protected:
    void Awake() override;
    void Start() override;

private:
    void Refresh();
    void Open();
    void ShowLocked();
    void ShowUnlocked(bool isAnimated);
    Promise<> ShowByCamera();

    Needed<CraftersService> _crafters;
    Needed<LevelProgressionService> _levels;
    Needed<CommandController> _commands;
    Needed<IPlayerAttention> _attention;
    Needed<const Config> _config;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;

    CrafterId _crafterId = CrafterId::None;
    Ref<ManualInteractable> _place;
    Ref<LevelLockDisplay> _lock;
    Ref<CrafterNpc> _npc;
    CrafterInfo* _crafter = nullptr;
    bool _isOnItsWay = false; // the camera
};

// The saw, the loom, the forge: whoever makes something of that kind sets it in motion.
class WorkStation : public Component
{
public:
    static void Describe(Fields<WorkStation>& fields);

protected:
    void Start() override;

private:
    void Refresh();

    Needed<CraftersService> _crafters;
    CrafterCategory _category = CrafterCategory::None;
    Ref<GameObject> _work; // what moves
};
