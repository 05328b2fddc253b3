#include "game/contracts/Locks.hpp"

#include "engine/base/Fields.hpp"

void LevelLock::Describe(Fields<LevelLock>& fields)
{
    fields.Add<&LevelLock::levelLockType>("levelLockType");
    fields.Add<&LevelLock::level>("Level", AtLeast(0));
    fields.AddComputed("IsDefault", &LevelLock::IsDefault);
}

void BuildingUpgradeLock::Describe(Fields<BuildingUpgradeLock>& fields)
{
    fields.Add<&BuildingUpgradeLock::buildingId>("BuildingId");
    fields.Add<&BuildingUpgradeLock::upgradeLevel>("UpgradeLevel", AtLeast(0));
}
