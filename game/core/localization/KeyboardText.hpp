// Where there is a keyboard, the LocalizedText beside it says this instead: which keys, and not where to put a thumb.
//
//     "LocalizedText": { "key": "FTUE_TIP_MOVE" }, "KeyboardText": { "key": "FTUE_TIP_MOVE_KEYS" }
#pragma once

#include "engine/scene/Component.hpp"
#include "game/core/localization/TextKey.hpp"

class KeyboardText : public Component
{
public:
    static void Describe(Fields<KeyboardText>& fields);

protected:
    void Awake() override;

private:
    TextKey _key;
};
