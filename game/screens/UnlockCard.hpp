// A card with a picture, and below it what it is called or how much of it there is.
#pragma once

#include "engine/scene/GameObject.hpp"

class LocalizedText;
class UiImage;
class UiText;

class UnlockCard : public Component
{
public:
    static void Describe(Fields<UnlockCard>& fields);

    void Show(const std::string& sprite, const std::string& nameKey, const std::string& amount);

private:
    Ref<UiImage> _picture;
    Ref<LocalizedText> _name;
    Ref<UiText> _amount;
};
