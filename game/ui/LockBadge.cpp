#include "game/ui/LockBadge.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/ui/BuildingLooks.hpp"
#include "game/ui/LevelProgressionSettings.hpp"

void LockBadge::Describe(Fields<LockBadge>& fields)
{
    fields.Add<&LockBadge::_level>("level");
    fields.Add<&LockBadge::_icon>("icon");
    fields.Add<&LockBadge::_animator>("animator");
}

void LockBadge::Awake()
{
    _animator->Left("Breaking").AddListener<&LockBadge::OnBroken>(this);
}

// The animator forgets while it is hidden.
void LockBadge::OnEnable()
{
    SetWhole(_isWhole);
}

void LockBadge::SetWhole(bool isWhole)
{
    _isWhole = isWhole;
    _animator->SetBool("IsLocked", isWhole);
}

void LockBadge::SetActive(bool isActive)
{
    SetWhole(true);
    GetObject().SetActive(isActive);
}

// It may have been locked again meanwhile.
void LockBadge::OnBroken()
{
    if (!_isWhole)
        SetActive(false);
}

void LockBadge::Show(int level, const SpriteName* icon)
{
    _level->SetText(std::to_string(level));
    if (icon)
        _icon->SetSprite(icon->name);
}

void LockBadge::SetLockedState(bool isLocked, bool isAnimated)
{
    if (isLocked || !isAnimated)
        SetActive(isLocked);
    SetWhole(isLocked || !GetObject().IsActiveSelf());
}

void LevelLockDisplay::Setup(const LevelLock& levelLock)
{
    const auto& settings = GetSettings().Get<LevelProgressionSettings>();
    Show(levelLock.level, settings.levelLockIcons.Find(levelLock.levelLockType));
}

void BuildingUpgradeLockDisplay::Setup(const BuildingUpgradeLock& buildingUpgradeLock)
{
    if (buildingUpgradeLock.buildingId == BuildingId::None)
        return SetActive(false);
    const BuildingLook* const look = GetSettings().Get<BuildingLooks>().looks.Find(buildingUpgradeLock.buildingId);
    Show(buildingUpgradeLock.upgradeLevel, look ? &look->lockIcon : nullptr);
}
