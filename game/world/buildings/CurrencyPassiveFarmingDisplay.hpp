// The bubble over a building that earns: how much its cash box holds, and how full it is. A tap empties it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Popups.hpp"

#include <memory>

class Animator;
class Button;
class CurrencyAmountDisplay;
class CurrencyPassiveFarmingService;
class Feedbacks;
class UiImage;
class UpgradeableBuilding;
class WorldView;
struct CurrencyPassiveFarmingInfo;

class CurrencyPassiveFarmingDisplay : public Component
{
public:
    static void Describe(Fields<CurrencyPassiveFarmingDisplay>& fields);

protected:
    void Start() override;
    void LateUpdate() override;

private:
    void OnUpgraded(const BuildingUpgradedEvent& event);
    void OnPopupShown(const BuildingUpgradePopupShowEvent& event);
    void OnPopupHidden(const PopupHiddenEvent& event);
    void Open();
    void Refresh();
    void Collect();
    void ShowCollected();

    Needed<CurrencyPassiveFarmingService> _farms;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    Needed<const WorldView> _view;
    Ref<UpgradeableBuilding> _building;
    Ref<GameObject> _signs; // all that hang over the building, the bubble among them
    Ref<GameObject> _bubble;
    Ref<Button> _button;
    Ref<UiImage> _empty, _fill; // of the currency's icon, the part to come and that which is there
    Ref<CurrencyAmountDisplay> _amount;
    Ref<Animator> _animator;

    std::shared_ptr<CurrencyPassiveFarmingInfo> _farm; // from the first level on that earns
    bool _isPopupOpen = false;                         // of this building: it says the same, and more
};
