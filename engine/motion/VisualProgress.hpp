// Something in the world that is built up level by level, each with a look of its own: the gate of a ranch. A new level
// is raised by an animation, or simply there.
//
//     "VisualProgress": { "animator": ".", "levels": [ { "raise": "gate/Raise1", "idle": "gate/Idle1",
//                                                        "look": { "show": ["Posts"] } } ] }
//
// The animator has the triggers "New" and "Idle" for the states "New" and "Idle"; the first leads to the second. Their
// clips are replaced by those of the level.
#pragma once

#include "engine/ui/UiStates.hpp"

class Animator;

class VisualProgress : public Component
{
public:
    struct Level
    {
        std::string raise, idle; // clips; empty for those the states have
        UiState look;            // once it stands
        static void Describe(Fields<Level>& fields);
    };
    enum class Arrival
    {
        IsThere,
        IsRaised
    };
    static void Describe(Fields<VisualProgress>& fields);

    int GetLevel() const { return _level; } // -1 before the first one
    int CountLevels() const { return static_cast<int>(_levels.size()); }
    void SetLevel(int level, Arrival arrival);

protected:
    void Awake() override;

private:
    void ShowLook();

    Ref<Animator> _animator;
    std::string _newClip = "New", _idleClip = "Idle"; // those that are replaced
    std::vector<Level> _levels;
    int _level = -1;
};
