// An entry of a list: a picture, a name and a line below it (`row`). How it stands say the States beside it.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"

class UiImage;
class UiText;

class RowCell : public Component
{
public:
    static void Describe(Fields<RowCell>& fields);

    void Show(std::string_view sprite, std::string_view name, std::string_view note);

private:
    Ref<UiImage> _icon;
    Ref<UiText> _name, _note;
};
