// A few words in the world that come and go by themselves, and then lie in their pool.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/UiText.hpp"
#include "game/contracts/ScreenTransitions.hpp"

class ObjectPools;

class Toast : public Component
{
public:
    static void Describe(Fields<Toast>& fields);

    // Pops up, stays a moment, and shrinks away.
    void Pop(std::string_view text, const Colour& colour, float size);
    // Pops up with how many of a thing there are: "Wood (3)". Where it says so already, it adds them and stays on.
    void Count(std::string_view thing, int amount, const Colour& colour);
    const std::string& GetThing() const { return _thing; }
    // Goes up like smoke, also while time stands still.
    void Rise(std::string_view text);

    // Leaps out of whoever was hit, more wildly for a heavy blow.
    void Jump(std::string_view text, const Colour& colour, bool isHeavy);

    // Keeps it so high above that.
    void Follow(GameObject& target, float height);
    // Of its text, in world units.
    float GetHeight() const;

    // Back into the pool.
    Signal<Toast&> gone;

protected:
    void LateUpdate() override;

private:
    void Show(std::string_view text, const Colour& colour, float size);
    void Stay();
    void Leave();
    // What was earned in one place does not hang over the next.
    void OnTransition(const ScreenTransitionStartedEvent&) { Leave(); }

    Needed<Tweens> _tweens;
    Needed<ObjectPools> _pools;
    Needed<EventManager> _events;
    Ref<UiText> _text;
    float _usualSize = 0;
    Tween _life;
    std::string _thing; // that it counts
    int _amount = 0;
    Ref<GameObject> _target;
    bool _isFollowing = false;
    float _above = 0;
};
