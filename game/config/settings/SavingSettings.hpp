// How often the player's record is saved by itself.
#pragma once

template <class Record>
class Fields;

struct SavingSettings
{
    float secondsBetweenLocalAutoSaves = 0;
    float secondsBetweenRemoteAutoSaves = 0;

    static void Describe(Fields<SavingSettings>& fields);
};
