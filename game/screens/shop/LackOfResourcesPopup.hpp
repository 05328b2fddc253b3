// What is missing of a price, and gems for it. One button buys that, and with it what the player wanted.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/localization/TextKey.hpp"
#include "game/core/popups/BasePopup.hpp"

class CostButton;
class LocalizedText;
class RectTransform;

class LackOfResourcesPopup : public Popup<LackOfResourcesPopupPayload>
{
public:
    static void Describe(Fields<LackOfResourcesPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowMissing();
    void MakeRoom(float count);
    void ExplainWhenTapped(GameObject& cell, ItemId item);
    void CountAnew();
    void Buy();

    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Ref<RectTransform> _plate;
    Vector2 _size{0}; // of the plate, for a few
    Ref<GameObject> _resources;
    TemplateName _resource;
    Ref<CostButton> _costButton;
    Ref<LocalizedText> _about;
    TextKey _usual, _withPatterns; // which says where patterns come from
    SellMissingGoodsRequest _request;
};
