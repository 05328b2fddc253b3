// The wheel in the chest at the end of a cave.
#pragma once

#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <string>

class GameObject;
template <class Record>
class Fields;

struct LuckySpinnerPopupPayload
{
    static constexpr PopupId popupId = PopupId::LuckySpinner;
    std::string luckySpinnerId;      // LuckySpinnerRow
    Ref<GameObject> chest = nullptr; // out of which his prizes are seen to come; none: he has them all the same

    static void Describe(Fields<LuckySpinnerPopupPayload>& fields);
};
