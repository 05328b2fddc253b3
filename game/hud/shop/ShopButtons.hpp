// The ways from play into the shop: its button with the marks of what is free or new, and the purse.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/ShopPopups.hpp"

class EventManager;
class PopupService;
class ShopService;

// Beside a Button.
class ShopButton : public Component
{
public:
    static void Describe(Fields<ShopButton>& fields);

protected:
    void Awake() override;

private:
    void Open();

    Needed<const ShopService> _shop;
    Needed<const PopupService> _popups;
    Needed<EventManager> _events;
    ShopPopupOpenReason _shopPopupOpenReason = ShopPopupOpenReason::MainButton;
    ShopSection _shopSection = ShopSection::None;
};

// Keeps the display's group Shop hidden until there is a shop.
class ShopMainButton : public Component
{
public:
    static void Describe(Fields<ShopMainButton>& fields);

protected:
    void Awake() override;

private:
    void ShowBadges();

    Needed<const ShopService> _shop;
    Needed<EventManager> _events;
    Ref<GameObject> _newBadge, _freeBadge;
    Hold _hidden;
};
