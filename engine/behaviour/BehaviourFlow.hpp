// The nodes that decide what a creature does next. In a tree's file each is { "type": "Sequence", … }.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourNode.hpp"
#include "engine/behaviour/Parameter.hpp"

class Behaviours;

using BehaviourChild = std::unique_ptr<BehaviourNode>;

// --- with several "children"

class BehaviourGroup : public BehaviourNode
{
public:
    std::vector<BehaviourChild> children;

    template <class Group>
    static void Describe(Fields<Group>& fields)
    {
        fields.template Add<&Group::children>("children", NotEmpty());
    }
    void VisitChildren(Visitor visit) override;

protected:
    void OnStart() override { _current = 0; }

    std::size_t _current = 0; // the child that is its turn
};

// One after another. Ends with the first that fails.
class BehaviourSequence : public BehaviourGroup
{
public:
    std::optional<bool> IsCalledFor() override;

protected:
    BehaviourStatus OnStep() override;
};

// The first that does not fail, and no other until it ends.
class Selector : public BehaviourGroup
{
public:
    std::optional<bool> IsCalledFor() override;

protected:
    BehaviourStatus OnStep() override;
};

// A Selector that leaves what it is doing as soon as an earlier child is called for: one that begins with a condition,
// and the condition holds.
class Priority : public Selector
{
protected:
    BehaviourStatus OnStep() override;
};

DEFINE_ENUM(ParallelEnd, All, First);

// Runs all children at once and fails as soon as one fails. Succeeds once all have or, with First, once one has.
class Parallel : public BehaviourGroup
{
public:
    ParallelEnd ends = ParallelEnd::All;

    static void Describe(Fields<Parallel>& fields);

protected:
    void OnStart() override;
    BehaviourStatus OnStep() override;

private:
    std::vector<bool> _isDone;
};

// --- with one "child"

class BehaviourDecorator : public BehaviourNode
{
public:
    BehaviourChild child;

    template <class Decorator>
    static void Describe(Fields<Decorator>& fields)
    {
        fields.template Add<&Decorator::child>("child", IsThere);
    }
    std::optional<bool> IsCalledFor() override { return child->IsCalledFor(); }
    void VisitChildren(Visitor visit) override { visit(*child); }

    static std::string IsThere(const BehaviourChild& node) { return node ? "" : "must be a node"; }
};

// Success for failure, and the other way round.
class Not : public BehaviourDecorator
{
public:
    std::optional<bool> IsCalledFor() override;

protected:
    BehaviourStatus OnStep() override;
};

// Again and again, once a frame at most; 0 times is for ever. A failure ends it.
class Repeat : public BehaviourDecorator
{
public:
    Parameter<int> times = 0;

    static void Describe(Fields<Repeat>& fields);

protected:
    void OnStart() override { _done = 0; }
    BehaviourStatus OnStep() override;

private:
    int _done = 0;
};

// Repeats its child until that ends with `result`.
class Until : public BehaviourDecorator
{
public:
    BehaviourStatus result = BehaviourStatus::Success;

    static void Describe(Fields<Until>& fields);

protected:
    BehaviourStatus OnStep() override;
};

// Fails for so many seconds after its child has ended.
class Cooldown : public BehaviourDecorator
{
public:
    Parameter<float> seconds = 1;

    static void Describe(Fields<Cooldown>& fields);
    std::optional<bool> IsCalledFor() override;

protected:
    void OnStart() override { _isAllowed = IsOver(); }
    BehaviourStatus OnStep() override;
    void OnStop(BehaviourEnd end) override;

private:
    bool IsOver() const;

    double _readyAt = 0;
    bool _isAllowed = false;
};

// Draws lots each time the tree comes to it, from 0 for never to 1 for always.
class Probability : public BehaviourDecorator
{
public:
    Parameter<float> chance = 0.5f;

    static void Describe(Fields<Probability>& fields);
    std::optional<bool> IsCalledFor() override; // never, or lots would be drawn each frame

protected:
    void OnStart() override;
    BehaviourStatus OnStep() override { return _isDrawn ? child->Step() : BehaviourStatus::Failure; }

private:
    bool _isDrawn = false;
};

// What several creatures do alike, from a file of its own: { "type": "Subtree", "tree": "calm" }. It shares the
// creature's blackboard.
class Subtree : public BehaviourNode
{
public:
    NameIn<Behaviours> tree;

    static void Describe(Fields<Subtree>& fields);
    void Construct() override;
    std::optional<bool> IsCalledFor() override;
    void VisitChildren(Visitor visit) override;

protected:
    BehaviourStatus OnStep() override { return _root ? _root->Step() : BehaviourStatus::Failure; }

private:
    Needed<Behaviours> _behaviours;
    Needed<BehaviourTree> _creature;
    BehaviourChild _root; // null if its file is broken
};

// Only as long as its "condition" holds: asked each frame, and the child is interrupted when it no longer does.
class While : public BehaviourDecorator
{
public:
    BehaviourChild condition;

    static void Describe(Fields<While>& fields);
    std::optional<bool> IsCalledFor() override;
    void VisitChildren(Visitor visit) override;

protected:
    BehaviourStatus OnStep() override;
};
