// Doc Whimsy beside his cart of tonics. A board says what he gives today; after a trade he packs up, and a sign says
// when he comes back.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/config/RowName.hpp"
#include "game/contracts/Experience.hpp"
#include "game/core/time/CountdownTimer.hpp"

class Feedbacks;
class Localization;
class ManualInteractable;
class SnakeOilSellerService;
class UiImage;
class UiText;
struct SnakeOilSellerRow;

class SnakeOilSeller : public Component
{
public:
    static void Describe(Fields<SnakeOilSeller>& fields);

    // Once, by whoever made him.
    void Setup(const SnakeOilSellerRow& row);

protected:
    void OnApplication(ApplicationNotice notice) override;

private:
    void Refresh(bool hasPuff);
    void OnReturned() { Refresh(true); }
    void OnLevelUp(const ProgressionLevelUpEvent& event);
    void ShowTime(double seconds);
    void Use();

    Needed<SnakeOilSellerService> _sellers;
    Needed<Feedbacks> _feedbacks;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Ref<GameObject> _here, _away; // he and his board; what he leaves
    Ref<UiImage> _icon;
    Ref<UiText> _amount, _time;
    Ref<ManualInteractable> _place;
    const SnakeOilSellerRow* _row = nullptr;
    CountdownTimer _timer;
};

// Where he stops. One who comes only once does not come again.
class SnakeOilSellerSpawner : public Component
{
public:
    static void Describe(Fields<SnakeOilSellerSpawner>& fields);

    const std::string& GetId() const { return _seller.id; }

protected:
    void Start() override;

private:
    Needed<SnakeOilSellerService> _sellers;
    Needed<Templates> _templates;
    RowName<"snakeOilSellerSettings"> _seller;
    TemplateName _template{"snake-oil-seller"};
};
