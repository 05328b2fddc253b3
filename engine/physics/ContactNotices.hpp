// Who touches whom, told to ContactListeners after the step. Physics reports each pair of touching pieces; this makes
// one enter and one exit of it for each pair of colliders, and nothing at all where a contact only ended to begin
// again.
#pragma once

#include "engine/physics/Collider.hpp"

#include <unordered_map>

class ContactNotices
{
public:
    void Begin(Collider& a, Collider& b) { Change(a, b, 1); }
    void End(Collider& a, Collider& b) { Change(a, b, -1); }

    void TellAll();
    // Sends the waiting notices about a collider that is about to be destroyed.
    void TellLast(Collider& leaving);

private:
    struct Notice
    {
        std::uint64_t pair = 0;
        Collider* a = nullptr; // the older one; null once told
        Collider* b = nullptr;
        int change = 0;
    };

    void Change(Collider& a, Collider& b, int change);
    Notice Take(std::uint64_t pair); // its waiting notices, summed up in one
    static void Tell(const Notice& notice);

    std::vector<Notice> _waiting;
    std::vector<Notice> _told;                              // what TellAll is going through
    std::unordered_map<std::uint64_t, int> _touchingPieces; // only for colliders that have several
};
