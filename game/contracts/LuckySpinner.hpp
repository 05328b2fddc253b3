// The wheel in the chest at the end of a cave.
#pragma once

#include "engine/scene/Ref.hpp"

#include <string>

class GameObject;
template <class Record>
class Fields;

// PopupId::LuckySpinner
struct LuckySpinnerPopupPayload
{
    std::string luckySpinnerId;      // LuckySpinnerRow
    Ref<GameObject> chest = nullptr; // out of which his prizes are seen to come; none: he has them all the same

    static void Describe(Fields<LuckySpinnerPopupPayload>& fields);
};
