// What an animator plays: clips, and the states that lead from one to the next. A file of content/animations:
//
//     {
//         "clips": {
//             "Nod": { "length": 0.6, "loops": true,
//                      "parts": { "head": { "turn": [[0, 0], [0.2, -14], [0.4, 4]] } },
//                      "events": [ { "at": 0.2, "call": "OnNod" } ] } },
//         "layers": [ {
//             "states": { "Idle": {}, "Nod": { "next": [ { "to": "Idle", "atEnd": true } ] } },
//             "any": [ { "to": "Nod", "when": { "Greet": true } } ] } ]
//     }
//
// Values are [seconds, value] away from the part's rest, joined by a soft line that turns at its outermost points;
// [seconds, value, arriving, leaving] sets the slopes. Clips that loop close by themselves. The first state is the one
// it starts with. A clip without parts is a pause: it has its length and its events all the same.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/base/Hash.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/motion/Pose.hpp"
#include "engine/render/SpriteName.hpp"

struct AnimationClip
{
    struct SpriteChange
    {
        float at = 0;
        SpriteName sprite; // from that time on; empty shows nothing
        std::string worn;  // instead: what a figure carries by that name (Figure::Carry)

        static void Describe(Fields<SpriteChange>& fields);
    };
    // At rest they are 0, sizes and opacity 1.
    struct Part
    {
        Curve x, y, turn, scale, width, height, alpha;
        std::vector<SpriteChange> sprites;

        static void Describe(Fields<Part>& fields);
    };
    struct Event
    {
        float at = 0;
        std::string call;
        std::uint64_t name = 0;

        static void Describe(Fields<Event>& fields);
    };

    float length = 1;
    bool loops = false;
    OrderedMap<std::string, Part> parts;
    std::vector<Event> events; // by their time

    // The same, as it is played.
    struct Track
    {
        std::size_t part; // in `parts`
        PoseValue value;
        Curve curve;
    };
    std::vector<Track> tracks;

    bool swapsSprites = false;

    void Prepare();
    static void Describe(Fields<AnimationClip>& fields);
};

// Written as true, false, a number, or ">2" and "<2". The parameter "Speed" is measured by the animator: world units a
// second.
struct AnimationCondition
{
    char comparison = '=';
    float value = 1;

    bool IsMet(float parameter) const
    {
        return comparison == '>' ? parameter > value : comparison == '<' ? parameter < value : parameter == value;
    }
    bool operator==(const AnimationCondition&) const = default;
};

struct AnimationChange
{
    std::string to;
    OrderedMap<std::string, AnimationCondition> when; // all of them
    bool atEnd = false;                               // not before the clip is over, once
    float fade = 0.12f;                               // seconds

    std::vector<std::pair<std::uint64_t, AnimationCondition>> conditions;
    std::size_t target = 0;

    static void Describe(Fields<AnimationChange>& fields);
};

struct AnimationState
{
    std::string clip; // its own name unless said otherwise; "people/Walk" is one of another file
    float speed = 1;
    std::string speedBy;         // a parameter that multiplies it, once it is set
    float stride = 0;            // the way that one round covers, so that feet do not slide; 0 for what does not walk
    bool startsAnywhere = false; // somewhere in its clip, so that a herd does not breathe as one
    bool isAlone = false;        // the layers above are not shown: he falls, and does not go on chopping
    std::vector<AnimationChange> next;

    std::uint64_t name = 0, speedParameter = 0;
    const AnimationClip* played = nullptr;

    static void Describe(Fields<AnimationState>& fields);
};

// Layers move at once. What a higher one moves, the lower ones leave alone.
struct AnimationLayer
{
    std::string from;     // "people/1": plays what that layer of another file plays, counted from 0
    std::string prefix;   // of its parts' names: "rider-" moves a rider by the clips of people
    bool isAdded = false; // comes on top of the lower ones' movement: breathing, shivering
    OrderedMap<std::string, AnimationState> states;
    std::vector<AnimationChange> any; // from whatever state

    std::size_t Find(std::uint64_t state) const; // the count of states if there is none
    static void Describe(Fields<AnimationLayer>& fields);
};

struct AnimationSet
{
    std::map<std::string, AnimationClip, std::less<>> clips;
    std::vector<AnimationLayer> layers;
    bool asksSpeed = false; // a state depends on how fast it moves

    static void Describe(Fields<AnimationSet>& fields);
};

template <>
struct CustomValue<AnimationCondition>
{
    static void Read(AnimationCondition& value, const JsonValue& json, JsonReader& reader);
    static void Write(const AnimationCondition& value, JsonWriter& writer);
};
