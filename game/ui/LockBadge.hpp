// A badge on whatever waits for a level: a picture that says of what, and the number. It breaks when the time has come.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Locks.hpp"

class Animator;
class SettingsAssets;
class UiImage;
class UiText;
struct SpriteName;

class LockBadge : public Component
{
public:
    using Base = LockBadge;
    static void Describe(Fields<LockBadge>& fields);

    // Whatever became of it before, it is whole when it shows again.
    void SetActive(bool isActive);
    // An opened one breaks first if it is `animated`.
    void SetLockedState(bool isLocked, bool isAnimated);

protected:
    void Awake() override;
    void OnEnable() override;
    SettingsAssets& GetSettings() const { return *_settings; }
    // Keeps its picture if there is no other.
    void Show(int level, const SpriteName* icon);

private:
    void SetWhole(bool isWhole);
    void OnBroken();

    Needed<SettingsAssets> _settings;
    Ref<UiText> _level;
    Ref<UiImage> _icon;
    Ref<Animator> _animator;
    bool _isWhole = true;
};

// Waits for a level of the hero.
class LevelLockDisplay : public LockBadge
{
public:
    void Setup(const LevelLock& levelLock);
};

// Waits for a level of a building. Without a building there is no badge; showing it is up to the caller.
class BuildingUpgradeLockDisplay : public LockBadge
{
public:
    void Setup(const BuildingUpgradeLock& buildingUpgradeLock);
};
