// Lets what was earned fly to whoever counts it.
//
//     flights.ShowFromWorld(FlyUIElementReason::PlayerExperience, "icon-experience", 5, &turkey);
//     flights.Show("flying-item", {.sprite = "Wood", .source = &hero, .target = &trunk});
#pragma once

#include "engine/scene/TemplateName.hpp"
#include "game/levels/flying/FlyUIElement.hpp"
#include "game/levels/flying/FlyUIElementTarget.hpp"

class GameplayManagementService;

class FlyUIElementService : public Owner
{
public:
    void AddTarget(FlyUIElementTarget& target);
    // Of several for one reason, the first that is still there. Null if there is none.
    FlyUIElementTarget* FindTarget(FlyUIElementReason reason);

    // From that object, or from the hero. Nothing flies without a hero, or without anybody who counts it.
    void ShowFromWorld(FlyUIElementReason reason, const std::string& sprite, std::int64_t amount,
                       const Ref<GameObject>& source);
    // By that template, which is a FlyUIElement. In a canvas, places are pixels of the screen.
    void Show(const TemplateName& look, FlyUIElementData data, GameObject* canvas = nullptr);
    // What was earned is still on its way to the display.
    bool IsRewardFlying() const;

private:
    Needed<ObjectPools> _pools;
    Needed<GameplayManagementService> _gameplay;
    std::vector<Ref<FlyUIElementTarget>> _targets;
    std::vector<Ref<FlyUIElement>> _flights; // each that its pool ever gave, once
};
