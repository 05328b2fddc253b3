// Something a creature does, as a leaf of its behaviour tree.
//
//     class FleeTask : public BehaviourTask
//     {
//     public:
//         Parameter<float> speed;
//         static void Describe(Fields<FleeTask>& fields);      // in the .cpp: fields.Add<&FleeTask::speed>("speed");
//
//     protected:
//         void Start() override { _locomotion->SetSpeed(speed.Get()); }
//         void Update() override { … if (IsSafe()) Succeed(); }
//         void Stop(BehaviourEnd) override { _locomotion->StopMoving(); }
//
//     private:
//         Needed<Locomotion> _locomotion;                      // from the creature, then from its scene's scope
//     };
//
// It is an owner: what it listens to and waits for ends when it stops.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/behaviour/BehaviourNode.hpp"
#include "engine/behaviour/Parameter.hpp"

class GameObject;

class BehaviourTask : public BehaviourNode, public Owner
{
protected:
    virtual void Init() {}   // once, before its first start
    virtual void Start() {}  // each time the tree comes to it
    virtual void Update() {} // once a frame until it has ended, the first time right after Start
    virtual void Stop(BehaviourEnd) {}
    virtual void OnEvent(std::string_view) {}

    // Ends it. May also be called between two frames, by what it waits for; the tree then goes on in the next.
    void Succeed() { _status = BehaviourStatus::Success; }
    void Fail() { _status = BehaviourStatus::Failure; }

    // Seconds of play since its start. They stand still with the creature.
    float GetElapsed() const { return _elapsed; }
    float GetDelta() const; // of this frame
    GameObject& GetObject() const;

private:
    void OnStart() final;
    BehaviourStatus OnStep() final;
    void OnStop(BehaviourEnd end) final;
    void Hear(std::string_view event) final { OnEvent(event); }

    BehaviourStatus _status = BehaviourStatus::Running;
    float _elapsed = 0;
    bool _isReady = false;
};
