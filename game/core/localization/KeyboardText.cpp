#include "game/core/localization/KeyboardText.hpp"

#include "engine/base/Fields.hpp"
#include "engine/input/SystemEvents.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/core/localization/LocalizedText.hpp"

void KeyboardText::Describe(Fields<KeyboardText>& fields)
{
    fields.Add<&KeyboardText::_key>("key");
}

void KeyboardText::Awake()
{
    if (HasKeyboard())
        GetObject().Get<LocalizedText>().SetKey(_key.key);
}
