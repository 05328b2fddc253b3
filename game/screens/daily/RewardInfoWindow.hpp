// What is in a chest, shown above it before it is opened. A tap anywhere closes it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Button;
class RewardList;
struct RewardCollection;

class RewardInfoWindow : public Component
{
public:
    static void Describe(Fields<RewardInfoWindow>& fields);

    // Over that place of the screen.
    void Show(const RewardCollection& goods, Vector2 place);

protected:
    void Awake() override;

private:
    void Close();

    Needed<Tweens> _tweens;
    Ref<GameObject> _visuals;
    Ref<Button> _close;
    Ref<RewardList> _rewards;
    Tween _opening;
};
