/*
 * Ties the settings for camera moves to their names. Speed, longest travel time and the two pauses
 * may not be negative; the switch at the end has no limits.
 */
#include "game/config/settings/CameraSettings.hpp"

#include "engine/base/Fields.hpp"

void CameraSettings::Describe(Fields<CameraSettings>& fields)
{
    fields.Add<&CameraSettings::cameraBuildingsMovementSpeed>("cameraBuildingsMovementSpeed", AtLeast(0));
    fields.Add<&CameraSettings::cameraBuildingsMovementMaxTime>("cameraBuildingsMovementMaxTime", AtLeast(0));
    fields.Add<&CameraSettings::cameraSecondsPauseOnBuilding>("cameraSecondsPauseOnBuilding", AtLeast(0));
    // Kept apart from the pause on buildings, so either can change alone.
    fields.Add<&CameraSettings::cameraSecondsPauseOnGoalGate>("cameraSecondsPauseOnGoalGate", AtLeast(0));
    fields.Add<&CameraSettings::cameraMovementWhenUnlockableIdIsUnlocked>("cameraMovementWhenUnlockableIdIsUnlocked");
}
