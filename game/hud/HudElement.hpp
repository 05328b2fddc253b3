// A piece of the in-game display. It shows while none of its groups is hidden, and slides away and back if there is
// time for it.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Hud.hpp"

class CanvasGroup;
class HudService;

class HudElement : public Component
{
public:
    static void Describe(Fields<HudElement>& fields);

    bool IsShown() const { return _isShown; }
    bool IsIn(HUDGroupId group) const { return std::ranges::find(_groups, group) != _groups.end(); }
    // Where it stands while it is shown, in its canvas.
    Vector2 GetHome() const;

protected:
    void Awake() override;

private:
    void OnHudChanged(bool animate);
    void Pose(float shown);

    Needed<HudService> _hud;
    Needed<Tweens> _tweens;
    CanvasGroup* _look = nullptr;
    std::vector<HUDGroupId> _groups;
    Vector2 _away{0, 0}; // where it slides to, in units
    Vector2 _home{0};
    bool _isShown = true;
    float _pose = 1; // 0 hidden, 1 shown
    Tween _motion;
};
