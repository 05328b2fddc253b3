#include "game/ui/CostButton.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"

void CostButton::Describe(Fields<CostButton>& fields)
{
    fields.Add<&CostButton::_button>("button");
    fields.Add<&CostButton::_amount>("amount").Optional();
    fields.Add<&CostButton::_caption>("caption").Optional();
    fields.Add<&CostButton::_video>("video").Optional();
    fields.Add<&CostButton::_look>("look").Optional();
}

void CostButton::Awake()
{
    _button->tapped.AddListener<&CostButton::OnTapped>(this);
    _button->refused.AddListener<&CostButton::OnRefused>(this);
}

std::string_view CostButton::GetCaption() const
{
    switch (_type)
    {
    case CostType::Ingredients:
        return _texts->Get("STR_CRAFT");
    case CostType::CurrencyAndAbstractReward:
        return _texts->Get("STR_UPGRADE");
    case CostType::Free:
        return _texts->Get("STR_FREE");
    default:
        return "";
    }
}

void CostButton::Setup(const Cost& cost, std::function<void()> buy, const std::string& caption)
{
    _type = cost.GetType();
    _buy = std::move(buy);
    const bool hasAmount = _type == CostType::CurrencyAmount || _type == CostType::CurrencyAndIngredients;
    if (_amount)
        _amount->GetObject().SetActive(hasAmount);
    if (_amount && hasAmount)
        _amount->Setup(cost.price);
    if (_caption)
    {
        const std::string_view text = caption.empty() ? GetCaption() : caption;
        _caption->SetText(text);
        _caption->GetObject().SetActive(!text.empty());
    }
    if (_video)
        _video->SetActive(_type == CostType::Ad);
    if (_look && !hasAmount)
        _look->SetState(_type == CostType::Free ? PriceLook::Free : PriceLook::Money);
}

void CostButton::SetInteractable(bool isInteractable)
{
    _button->SetInteractable(isInteractable);
}

void CostButton::OnTapped()
{
    if (const auto buy = _buy)
        buy();
}

// Whoever lacks the money is told so, though the button is grey, and so is he who finds the store closed.
void CostButton::OnRefused()
{
    if (_type == CostType::CurrencyAmount || _type == CostType::PurchaseId)
        OnTapped();
}
