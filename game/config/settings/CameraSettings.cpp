#include "game/config/settings/CameraSettings.hpp"

#include "engine/base/Fields.hpp"

void CameraSettings::Describe(Fields<CameraSettings>& fields)
{
    fields.Add<&CameraSettings::cameraBuildingsMovementSpeed>("cameraBuildingsMovementSpeed");
    fields.Add<&CameraSettings::cameraBuildingsMovementMaxTime>("cameraBuildingsMovementMaxTime");
    fields.Add<&CameraSettings::cameraSecondsPauseOnBuilding>("cameraSecondsPauseOnBuilding");
    fields.Add<&CameraSettings::cameraSecondsPauseOnGoalGate>("cameraSecondsPauseOnGoalGate");
    fields.Add<&CameraSettings::cameraMovementWhenUnlockableIdIsUnlocked>("cameraMovementWhenUnlockableIdIsUnlocked");
}
