#include "game/ui/RowCell.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

void RowCell::Describe(Fields<RowCell>& fields)
{
    fields.Add<&RowCell::_icon>("icon");
    fields.Add<&RowCell::_name>("name");
    fields.Add<&RowCell::_note>("note");
}

void RowCell::Show(std::string_view sprite, std::string_view name, std::string_view note)
{
    _icon->SetSprite(sprite);
    _name->SetText(name);
    _note->SetText(note);
}
