// One node of a behaviour tree. Each frame the tree steps its root, which steps those below it, down to the task that a
// creature is busy with. What nodes there are: BehaviourFlow.hpp; how to write a task: BehaviourTask.hpp.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/FunctionRef.hpp"

#include <optional>
#include <string_view>

class BehaviourTree;
class Resolver;
template <class Record>
class Fields;

DEFINE_ENUM(BehaviourStatus, Failure, Success, Running);

enum class BehaviourEnd
{
    Finished,
    Interrupted // by the tree, which has found something better to do
};

class BehaviourNode
{
public:
    virtual ~BehaviourNode() = default;

    // Starts it unless it runs already, runs it for a frame, and stops it if that was its last.
    BehaviourStatus Step();
    void Interrupt();
    bool IsRunning() const { return _isRunning; }

    // Whether the conditions it begins with hold right now; nothing if it has none. Changes nothing.
    virtual std::optional<bool> IsCalledFor() { return std::nullopt; }

    using Visitor = FunctionRef<void(BehaviourNode&)>;
    virtual void VisitChildren(Visitor) {}
    // An event sent to the tree, for all that runs.
    virtual void Hear(std::string_view event);

    // For those without settings of their own.
    template <class Node>
    static void Describe(Fields<Node>&)
    {}

protected:
    BehaviourTree& GetTree() const { return *_tree; }

    virtual void Construct() {} // once it has what it needs
    virtual void OnStart() {}
    virtual BehaviourStatus OnStep() = 0;
    virtual void OnStop(BehaviourEnd) {}

private:
    friend class BehaviourTree;

    virtual void TakeNeeds(const Resolver&) {} // see AddBehaviour

    BehaviourTree* _tree = nullptr;
    bool _isRunning = false;
};

// Answers at once, and may be asked at any time.
class BehaviourCondition : public BehaviourNode
{
public:
    std::optional<bool> IsCalledFor() override { return Holds(); }

protected:
    virtual bool Holds() = 0;

private:
    BehaviourStatus OnStep() override { return Holds() ? BehaviourStatus::Success : BehaviourStatus::Failure; }
};
