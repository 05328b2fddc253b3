// A component that wants to know what touches it. It hears of the colliders on its own object and, if that object has
// the Body, of those below it.
//
// Notices arrive after the physics step, so that they may destroy, move and switch whatever they like. An exit also
// comes when a collider is switched off, changes to a layer that no longer meets the other, or is destroyed (then at
// once, while both sides still exist); an enter also when it is switched on over something that is already there. Two
// colliders without a Body never meet.
#pragma once

class Collider;

struct Contact
{
    Collider& own;
    Collider& other;

    // Both push each other; otherwise one of them is a trigger, which only notices.
    bool IsSolid() const;
};

class ContactListener
{
public:
    virtual ~ContactListener() = default;
    virtual void OnContactEnter(const Contact&) {}
    virtual void OnContactExit(const Contact&) {}
};
