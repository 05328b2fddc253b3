// Moves a figure, or the objects below it, by the states of a file in content/animations. The game says what goes on,
// and the states say how that looks:
//
//     animator.SetBool("IsRunning", true);
//     animator.SetTrigger("MeleeAttack");
//     animator.Left("MeleeAttack").AddListener<&Weapon::OnSwingOver>(this);
//     animator.Called("DamageTargets").AddListener<&StompArea::DamageTargets>(this);    // from the clip's timeline
//
// States, notices and calls go on whether anybody sees it or not. Parameters that no state asks for do no harm.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/Hash.hpp"
#include "engine/base/Signal.hpp"
#include "engine/motion/Pose.hpp"
#include "engine/scene/Component.hpp"

#include <span>

class AnimationSets;
class Clocks;
class ObjectParts;
struct AnimationChange;
struct AnimationClip;
struct AnimationLayer;
struct AnimationNames;
struct AnimationSet;
struct AnimationState;

// The name of a state, parameter or call, as a number that is compared fast.
struct AnimationName
{
    constexpr AnimationName(const char* name) : hash(HashOf(name)) {}
    AnimationName(const NameIn<AnimationNames>& name) : hash(HashOf(name.name)) {}
    explicit constexpr AnimationName(std::string_view name) : hash(HashOf(name)) {}
    std::uint64_t hash;
};

class Animator : public Component
{
public:
    float speed = 1;
    bool isRealTime = false; // moves while the game stands still

    Animator();
    ~Animator() override;
    void Construct() override;
    static void Describe(Fields<Animator>& fields);

    void SetBool(AnimationName parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
    void SetFloat(AnimationName parameter, float value);
    void SetTrigger(AnimationName parameter); // true until a state is entered for it
    void ResetTrigger(AnimationName parameter) { SetFloat(parameter, 0); }
    float Get(AnimationName parameter) const { return Get(parameter.hash); }

    // Enters that state at once, from its beginning, on whatever layer has it. False if there is none.
    bool Play(AnimationName state);
    void Restart(std::size_t layer = 0);
    bool IsIn(AnimationName state, std::size_t layer = 0) const;
    // Seconds that the state of a layer takes at speed 1.
    float GetStateLength(std::size_t layer = 0) const;
    // Plays one clip in the place of another, "levels/Raise" for "New". Nothing gives the place back.
    void ReplaceClip(const std::string& placeholder, const std::string& clip);

    Signal<>& Entered(AnimationName state) { return GetNotice(Notice::Entered, state); }
    Signal<>& Left(AnimationName state) { return GetNotice(Notice::Left, state); }
    Signal<>& Called(AnimationName call) { return GetNotice(Notice::Called, call); }

    // Moves on all that run. Once a frame, after the game's logic.
    static void UpdateAll(const AnimationSets& sets, const Clocks& clocks);

    // For what is posed: "root" first, then its parts. They hold until the next call.
    std::span<const PartPose> ComputePose(IPosed& posed);
    // The posed thing has other parts than before.
    void ForgetParts();

protected:
    void OnEnable() override;
    void Start() override;
    void OnDisable() override;

private:
    enum class Notice
    {
        Entered,
        Left,
        Called
    };
    struct Listeners
    {
        Notice notice;
        std::uint64_t name;
        Signal<> signal;
    };
    struct Parameter
    {
        std::uint64_t name;
        float value;
        bool isTrigger;
    };
    struct Layer
    {
        const AnimationLayer* states = nullptr;
        std::size_t state = 0;
        std::uint32_t entry = 0; // counts the states it was in
        float time = 0;
        float told = -1;     // up to which time its calls were made
        bool isNew = true;   // nobody was told yet that it is entered
        bool isOver = false; // its clip was played to the end
        bool isBound = false;
        std::vector<std::int8_t> parts; // of the clip, as places in the pose; -1 for none
    };

    float Get(std::uint64_t parameter) const;
    Parameter& GetParameter(std::uint64_t name);
    Signal<>& GetNotice(Notice notice, AnimationName name);
    void Tell(Notice notice, std::uint64_t name);
    const AnimationState& GetState(const Layer& layer) const;
    const AnimationClip& GetClip(const Layer& layer) const;

    void MoveOn(float seconds);
    void MeasureSpeed(float seconds);
    float GetRate(const AnimationState& state, const AnimationClip& clip) const;
    void MoveOn(Layer& layer, float seconds, bool isAsked);
    bool TellCalls(Layer& layer, float upTo); // false if that led to another state
    bool Change(Layer& layer, const std::vector<AnimationChange>& changes);
    bool CanChange(const Layer& layer, const AnimationChange& change) const;
    void Enter(Layer& layer, std::size_t state, float fade);
    void Reset();

    void Bind(Layer& layer, IPosed& posed);
    void Pose(const Layer& layer, IPosed& posed);
    void SwapSprites(const Layer& layer, IPosed& posed);
    void FadeFromLast();

    static Animator* FindRunning(const AnimationSets& sets, std::uint64_t after);

    Needed<AnimationSets> _sets;
    std::uint64_t _number = 0; // from 1, in the order in which they were made
    const AnimationSet* _set = nullptr;
    NameIn<AnimationSets> _animations;
    bool _keepsState = false; // while it is switched off

    std::vector<Parameter> _parameters;
    std::optional<Vector2> _lastPosition;
    float _moved = 0; // world units a second
    std::vector<Layer> _layers;
    std::vector<std::unique_ptr<Listeners>> _listeners;
    std::vector<std::pair<const AnimationClip*, const AnimationClip*>> _replaced;
    bool _isAsked = true; // a parameter changed: the states may

    // A new state begins where the last one was, and the difference fades.
    std::vector<PartPose> _pose, _difference;
    float _faded = 0, _fadeLength = 0;
    bool _beginsFade = false;
    bool _hasSwappedSprites = false;

    std::unique_ptr<ObjectParts> _objects; // where there is no figure to pose
};
