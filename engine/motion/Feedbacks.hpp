// Plays the files of content/feedback by their names: at a place, on an object, or both.
//
//     feedbacks.Play(*this, "axe-hit", {.at = tree.GetPosition(), .object = &tree});
//
// What happens out of sight shakes and flashes nothing. FeedbackPlayer is the component for templates.
#pragma once

#include "engine/assets/FileLibrary.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Feedback.hpp"
#include "engine/motion/Tweens.hpp"

class ISoundPlayer;
class ObjectPools;
class WorldView;

struct FeedbackTarget
{
    std::optional<Vector2> at;    // in the world; none for what happens on the screen
    GameObject* object = nullptr; // what is squashed
    float strength = 1;           // of all of it
    float after = 0;              // seconds: several of the same come one by one
    float pitch = 1;
};

class Feedbacks : public FileLibrary<Feedback>
{
public:
    using FileLibrary::FileLibrary;

    // Stop cuts it short, Rewind also puts back what it changed. Without a file of that name nothing plays.
    Tween Play(const Owner& owner, const NameIn<Feedbacks>& name, const FeedbackTarget& target = {});

    // Reads all of them and their effects. For a moment when nobody watches: the first blow of a fight then costs no
    // more than the next.
    void PrepareAll();

private:
    void AddSounds(Sequence& sequence, const Feedback& feedback, const FeedbackTarget& target);
    void AddEffects(Sequence& sequence, const Feedback& feedback, Vector2 at);
    void AddView(Sequence& sequence, const Feedback& feedback, const FeedbackTarget& target);

    Motion SquashOf(GameObject& object, const Feedback::Squash& squash, float strength, Clock clock);
    void BeginSquash(GameObject& object, float seconds, Clock clock);

    struct Squashed
    {
        Ref<GameObject> object;
        Vector2 ownScale;
        Clock clock;
        double until;
    };
    std::vector<Squashed> _squashed;

    Needed<Tweens> _tweens;
    Needed<ObjectPools> _pools;
    Needed<WorldView> _view;
    Needed<ISoundPlayer> _sounds;
    Needed<IHaptics> _haptics;
    Needed<const Clocks> _clocks;
    Random _random{1}; // its own: another sound must not change how the game plays
};
