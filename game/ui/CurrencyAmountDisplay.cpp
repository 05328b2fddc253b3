#include "game/ui/CurrencyAmountDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"

void CurrencyAmountDisplay::Describe(Fields<CurrencyAmountDisplay>& fields)
{
    fields.Add<&CurrencyAmountDisplay::_icon>("icon");
    fields.Add<&CurrencyAmountDisplay::_text>("text");
    fields.Add<&CurrencyAmountDisplay::_look>("look").Optional();
}

void CurrencyAmountDisplay::Setup(const CurrencyAmount& amount)
{
    UpdateCurrency(amount.currency);
    UpdateAmount(amount.amount);
}

void CurrencyAmountDisplay::UpdateCurrency(Currency currency)
{
    if (currency == Currency::None)
        return;
    _icon->SetSprite(NameOf(currency));
    if (_look)
        _look->SetState(currency == Currency::HardCurrency ? PriceLook::Gems : PriceLook::Money);
}

void CurrencyAmountDisplay::UpdateAmount(std::int64_t amount)
{
    _text->SetText(std::to_string(amount));
}
