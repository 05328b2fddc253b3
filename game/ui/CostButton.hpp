// The button for whatever has a price. It shows what it costs, and at a tap asks the owner of the deed, who takes the
// price and acts, or says what is lacking:
//
//     _button->Setup(terms.cost, [this] { _saddlebag->BuySlot(); });
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Payment.hpp"

class Button;
class CurrencyAmountDisplay;
class Localization;
class UiStates;
class UiText;

class CostButton : public Component
{
public:
    static void Describe(Fields<CostButton>& fields);

    // The caption takes the place of its own: a price in real money, which only the store knows, or what is to be done.
    void Setup(const Cost& cost, std::function<void()> buy, const std::string& caption = "");
    void SetInteractable(bool isInteractable);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

protected:
    void Awake() override;

private:
    std::string_view GetCaption() const;
    void OnTapped();
    void OnRefused();

    Needed<const Localization> _texts;
    Ref<Button> _button;
    // Of these, a template has what its prices need.
    Ref<CurrencyAmountDisplay> _amount;
    Ref<UiText> _caption;
    Ref<GameObject> _video;
    Ref<UiStates> _look; // Free, and of the amount Gems or Money
    CostType _type = CostType::Free;
    std::function<void()> _buy;
};
