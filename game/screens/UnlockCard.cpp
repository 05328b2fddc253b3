#include "game/screens/UnlockCard.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/LocalizedText.hpp"

void UnlockCard::Describe(Fields<UnlockCard>& fields)
{
    fields.Add<&UnlockCard::_picture>("picture");
    fields.Add<&UnlockCard::_name>("name");
    fields.Add<&UnlockCard::_amount>("amount");
}

void UnlockCard::Show(const std::string& sprite, const std::string& nameKey, const std::string& amount)
{
    _picture->SetSprite(sprite);
    _name->GetObject().SetActive(amount.empty());
    if (amount.empty())
        _name->SetKey(nameKey);
    _amount->SetText(amount);
}
