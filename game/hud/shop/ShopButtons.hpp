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
    static void Enter(ComponentTypes& types);
    void Construct(const ShopService& shop, const PopupService& popups, EventManager& events);

protected:
    void Awake() override;

private:
    void Open();

    const ShopService* _shop = nullptr;
    const PopupService* _popups = nullptr;
    EventManager* _events = nullptr;
    ShopPopupOpenReason _shopPopupOpenReason = ShopPopupOpenReason::MainButton;
    ShopSection _shopSection = ShopSection::None;
};

// Keeps the display's group Shop hidden until there is a shop.
class ShopMainButton : public Component
{
public:
    static void Describe(Fields<ShopMainButton>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(const ShopService& shop, EventManager& events);

protected:
    void Awake() override;

private:
    void ShowBadges();

    const ShopService* _shop = nullptr;
    EventManager* _events = nullptr;
    Ref<GameObject> _newBadge, _freeBadge;
    Hold _hidden;
};
