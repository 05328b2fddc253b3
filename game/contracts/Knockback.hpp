// A push away from whoever deals it.
#pragma once

template <class Record>
class Fields;

struct Knockback
{
    float force = 0;
    float duration = 0; // seconds

    bool operator==(const Knockback&) const = default;
    static void Describe(Fields<Knockback>& fields);
};
