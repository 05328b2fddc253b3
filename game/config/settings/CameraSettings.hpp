// The camera's errands to what has just opened.
#pragma once

template <class Record>
class Fields;

struct CameraSettings
{
    float cameraBuildingsMovementSpeed = 0;
    float cameraBuildingsMovementMaxTime = 0;
    float cameraSecondsPauseOnBuilding = 0;
    float cameraSecondsPauseOnGoalGate = 0;
    bool cameraMovementWhenUnlockableIdIsUnlocked = false;

    static void Describe(Fields<CameraSettings>& fields);
};
