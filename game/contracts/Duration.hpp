// A length of time as the balance tables state it: { "secondsValue": 90 }.
#pragma once

template <class Record>
class Fields;

struct Duration
{
    float seconds = 0;

    operator float() const { return seconds; }
    static void Describe(Fields<Duration>& fields);
};
