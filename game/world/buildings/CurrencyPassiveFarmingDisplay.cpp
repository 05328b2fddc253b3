#include "game/world/buildings/CurrencyPassiveFarmingDisplay.hpp"

#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"

namespace
{
// Parts of the height of what is seen: what the offers take at its right and the rows of the display at its top, and
// how far the signs move aside for them. Farther, and nobody would know whose they are.
constexpr Vector2 DisplayPart(0.2f, 0.215f), MostWay(0.09f, 0.3f);
constexpr Vector2 BubbleReach(0.85f, 1.9f); // to its right edge and its top
} // namespace

void CurrencyPassiveFarmingDisplay::Describe(Fields<CurrencyPassiveFarmingDisplay>& fields)
{
    fields.Add<&CurrencyPassiveFarmingDisplay::_building>("building");
    fields.Add<&CurrencyPassiveFarmingDisplay::_signs>("signs");
    fields.Add<&CurrencyPassiveFarmingDisplay::_bubble>("bubble");
    fields.Add<&CurrencyPassiveFarmingDisplay::_button>("button");
    fields.Add<&CurrencyPassiveFarmingDisplay::_empty>("empty");
    fields.Add<&CurrencyPassiveFarmingDisplay::_fill>("fill");
    fields.Add<&CurrencyPassiveFarmingDisplay::_amount>("amount");
    fields.Add<&CurrencyPassiveFarmingDisplay::_animator>("animator");
}

void CurrencyPassiveFarmingDisplay::Start()
{
    _bubble->SetActive(false);
    _button->tapped.AddListener<&CurrencyPassiveFarmingDisplay::Collect>(this);
    _events->AddListener<&CurrencyPassiveFarmingDisplay::OnUpgraded>(this);
    _events->AddListener<&CurrencyPassiveFarmingDisplay::OnPopupShown>(this);
    _events->AddListener<&CurrencyPassiveFarmingDisplay::OnPopupHidden>(this);
    Open();
}

// It keeps clear of the display, where it can be seen and tapped, and covers no other sign.
void CurrencyPassiveFarmingDisplay::LateUpdate()
{
    const Rect& shown = _view->GetShown();
    const float height = shown.GetHeight();
    const Vector2 corner = GetObject().GetPosition() - _signs->GetLocalPosition() + BubbleReach;
    const Vector2 hidden = corner - shown.max + height * DisplayPart;
    _signs->SetLocalPosition(-glm::clamp(hidden, Vector2(0), height * MostWay));
}

void CurrencyPassiveFarmingDisplay::Open()
{
    if (_farm)
        return;
    _farm = _farms->Open(_building->GetBuildingId(), GetObject().GetPosition());
    if (!_farm)
        return;
    _amount->Setup({_farm->currency, 0});
    _empty->SetSprite(_fill->GetSprite());
    _farm->collected.AddListener<&CurrencyPassiveFarmingDisplay::ShowCollected>(this);
    _farm->currentAmount.Bind<&CurrencyPassiveFarmingDisplay::Refresh>(this);
}

void CurrencyPassiveFarmingDisplay::Refresh()
{
    const std::int64_t amount = _farm ? _farm->currentAmount.GetValue() : 0;
    _bubble->SetActive(amount > 0 && !_isPopupOpen);
    if (amount <= 0)
        return;
    const std::int64_t most = _farms->GetSettings(*_farm).maxCurrencyAmount;
    _amount->UpdateAmount(amount);
    _fill->SetFillAmount(static_cast<float>(amount) / static_cast<float>(most));
    _animator->SetBool("MaxReached", amount >= most);
}

void CurrencyPassiveFarmingDisplay::Collect()
{
    _farms->Collect(_farm->farmId, RewardChangeReason::OfflineIncomeManual);
}

void CurrencyPassiveFarmingDisplay::ShowCollected()
{
    _feedbacks->Play(*this, "income", {.at = GetObject().GetPosition()});
    _feedbacks->Play(*this, NameIn<Feedbacks>("paid-" + std::string(NameOf(_farm->currency))),
                     {.at = GetObject().GetPosition()});
}

void CurrencyPassiveFarmingDisplay::OnUpgraded(const BuildingUpgradedEvent& event)
{
    if (event.buildingId == _building->GetBuildingId())
        Open();
}

void CurrencyPassiveFarmingDisplay::OnPopupShown(const BuildingUpgradePopupShowEvent& event)
{
    _isPopupOpen |= event.buildingId == _building->GetBuildingId();
    Refresh();
}

void CurrencyPassiveFarmingDisplay::OnPopupHidden(const PopupHiddenEvent& event)
{
    if (event.popupId != PopupId::BuildingUpgrade)
        return;
    _isPopupOpen = false;
    Refresh();
}
