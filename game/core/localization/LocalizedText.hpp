// Gives the text beside it (UiText) the words of a key, and keeps them in the player's language:
//
//     "components": { "Text": {}, "LocalizedText": { "key": "SHOP_POPUP_TITLE" } }
#pragma once

#include "engine/scene/Component.hpp"
#include "game/core/localization/TextKey.hpp"

class Localization;

class LocalizedText : public Component
{
public:
    static void Describe(Fields<LocalizedText>& fields);

    void SetKey(std::string key);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Show();

    Needed<Localization> _texts;
    TextKey _key;
};
