// What the pages do whose subject stands in the world: physics, paths, particles, figures, behaviour.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Templates.hpp"

class Clocks;
class Input;
class IRandom;
class Line;
class ObjectPools;
class WorldView;

// Where in the world a finger has come down in this frame that is not meant for the screen.
std::optional<Vector2> FindTouchedPlace(const Input& input, const WorldView& view);

// Ambles here and there, and runs from a finger. Bumps into others.
class Restless : public Component
{
protected:
    void Update() override;

private:
    Needed<const Input> _input;
    Needed<const WorldView> _view;
    Needed<const Clocks> _clocks;
    Needed<IRandom> _random;
    float _left = 0; // seconds until it does something else
};

// Walks to where a finger touches the ground, around what is in the way, and shows the way it has found.
class Pathfollower : public Component
{
public:
    static constexpr float Speed = 3;

    static void Describe(Fields<Pathfollower>& fields);

protected:
    void Start() override;
    void Update() override;

private:
    Needed<const Input> _input;
    Needed<const WorldView> _view;
    Needed<const Clocks> _clocks;
    Needed<PathFinder> _paths;
    Ref<Line> _way;
    std::vector<Vector2> _points; // what is left of it
};

// Plays the effect that its Button is named after.
class EffectButton : public Component
{
public:
    static void Describe(Fields<EffectButton>& fields);

protected:
    void Awake() override;

private:
    void Play();

    Needed<ObjectPools> _pools;
    TemplateName _effect;
    Vector2 _place{2, -1};
};

// Puts all figures of its page into the state that the DropDown beside it shows.
class StateChooser : public Component
{
protected:
    void Awake() override;

private:
    void Choose(int option);
};

// --- tasks for the page's own behaviour tree

// Goes to a place, or somewhere near if none is stated.
class GoTask : public BehaviourTask
{
public:
    Parameter<float> speed = 1.2f;
    Parameter<float> x = 0, y = 0;
    Parameter<bool> isAnywhere = false;

    static void Describe(Fields<GoTask>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd end) override;

private:
    Needed<IRandom> _random;
    Vector2 _goal{0};
};

// Says something for a while.
class SayTask : public BehaviourTask
{
public:
    std::string text;
    Parameter<float> seconds = 1.5f;

    static void Describe(Fields<SayTask>& fields);

protected:
    void Start() override;
    void Update() override;
    void Stop(BehaviourEnd end) override;
};

// Somebody has called, until it is answered.
class IsCalled : public BehaviourCondition
{
public:
    Parameter<bool> called;
    static void Describe(Fields<IsCalled>& fields);

protected:
    bool Holds() override { return called.Get(); }
};

class AnswerTask : public BehaviourTask
{
public:
    Parameter<bool> called;
    static void Describe(Fields<AnswerTask>& fields);

protected:
    void Start() override;
};

// Tells the BehaviourTree beside it where the player has touched the ground.
class Caller : public Component
{
protected:
    void Update() override;

private:
    Needed<const Input> _input;
    Needed<const WorldView> _view;
};
