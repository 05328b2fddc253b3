#include "engine/motion/Animator.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Promise.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/ObjectParts.hpp"

namespace
{
// From 0 to 1, another one for each place, and the same in every run.
float FindPhase(Vector2 place)
{
    const float mixed = place.x * 7.618f + place.y * 3.414f;
    return mixed - std::floor(mixed);
}
} // namespace

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Describe(Fields<Animator>& fields)
{
    fields.Add<&Animator::_animations>("animations");
    fields.Add<&Animator::speed>("speed", AtLeast(0));
    fields.Add<&Animator::isRealTime>("realTime");
    fields.Add<&Animator::_keepsState>("keepsState");
}

void Animator::Construct()
{
    _number = ++_sets->_animatorCount;
}

void Animator::OnEnable()
{
    auto& running = _sets->_running;
    running.insert(std::ranges::upper_bound(running, _number, {}, &Animator::_number), this);
    if (_set)
        return;
    _set = &_sets->Get(_animations.name);
    // What it will need later is there from the start, so that it is quiet in play.
    constexpr std::size_t UsualParameters = 8, UsualParts = 16;
    _parameters.reserve(UsualParameters);
    for (const AnimationLayer& states : _set->layers)
        if (!states.states.empty())
        {
            _layers.emplace_back().states = &states;
            _layers.back().parts.reserve(UsualParts);
        }
}

void Animator::Start()
{
    // A figure below that has an animator of its own is moved as a whole.
    const auto posed = GetObject().FindAllInChildren<IPosed>(Search::All);
    const bool isFigure = std::any_of(posed.begin(), posed.end(), [this](IPosed* each) {
        const auto* const component = dynamic_cast<const Component*>(each);
        return component && component->GetObject().FindInParents<Animator>(Search::All) == this;
    });
    if (!isFigure)
        _objects = std::make_unique<ObjectParts>(GetObject());
}

void Animator::OnDisable()
{
    std::erase(_sets->_running, this);
    if (_keepsState)
        return;
    Reset();
    if (_objects)
        _objects->ShowRest();
}

void Animator::Reset()
{
    _parameters.clear();
    _pose.clear();
    for (Layer& layer : _layers)
        Enter(layer, 0, 0);
}

// --- what it is told, and what it tells

Animator::Parameter& Animator::GetParameter(std::uint64_t name)
{
    for (Parameter& parameter : _parameters)
        if (parameter.name == name)
            return parameter;
    return _parameters.emplace_back(Parameter{name, 0, false});
}

float Animator::Get(std::uint64_t name) const
{
    for (const Parameter& parameter : _parameters)
        if (parameter.name == name)
            return parameter.value;
    return 0;
}

void Animator::SetFloat(AnimationName name, float value)
{
    Parameter& parameter = GetParameter(name.hash);
    _isAsked |= parameter.value != value;
    parameter.value = value;
}

void Animator::SetTrigger(AnimationName name)
{
    SetFloat(name, 1);
    GetParameter(name.hash).isTrigger = true;
}

Signal<>& Animator::GetNotice(Notice notice, AnimationName name)
{
    for (const auto& listeners : _listeners)
        if (listeners->notice == notice && listeners->name == name.hash)
            return listeners->signal;
    return _listeners.emplace_back(std::make_unique<Listeners>(Listeners{notice, name.hash, {}}))->signal;
}

void Animator::Tell(Notice notice, std::uint64_t name)
{
    for (std::size_t i = 0; i < _listeners.size(); ++i)
        if (_listeners[i]->notice == notice && _listeners[i]->name == name)
            _listeners[i]->signal.Notify();
}

// --- states

const AnimationState& Animator::GetState(const Layer& layer) const
{
    return layer.states->states.begin()[static_cast<std::ptrdiff_t>(layer.state)].second;
}

const AnimationClip& Animator::GetClip(const Layer& layer) const
{
    static const AnimationClip Missing;
    const AnimationClip* const clip = GetState(layer).played;
    for (const auto& [placeholder, replacement] : _replaced)
        if (placeholder == clip)
            return *replacement;
    return clip ? *clip : Missing;
}

bool Animator::Play(AnimationName name)
{
    for (Layer& layer : _layers)
        if (const std::size_t state = layer.states->Find(name.hash); state < layer.states->states.size())
        {
            Enter(layer, state, 0.08f);
            return true;
        }
    return false;
}

void Animator::Restart(std::size_t layer)
{
    if (layer < _layers.size())
        Enter(_layers[layer], _layers[layer].state, 0);
}

bool Animator::IsIn(AnimationName state, std::size_t layer) const
{
    return layer < _layers.size() && GetState(_layers[layer]).name == state.hash;
}

float Animator::GetStateLength(std::size_t layer) const
{
    return layer < _layers.size() ? GetClip(_layers[layer]).length : 0;
}

void Animator::ReplaceClip(const std::string& placeholder, const std::string& clip)
{
    const bool isOwn = placeholder.find('/') == std::string::npos;
    const AnimationClip* const replaced = _sets->FindClip(isOwn ? _animations.name + "/" + placeholder : placeholder);
    const AnimationClip* const by = clip.empty() ? nullptr : _sets->FindClip(clip);
    std::erase_if(_replaced, [&](const auto& pair) { return pair.first == replaced; });
    if (by)
        _replaced.emplace_back(replaced, by);
    else if (!clip.empty())
        Log::Warning("There is no clip \"{}\" to play for \"{}\".", clip, placeholder);
    ForgetParts();
}

void Animator::Enter(Layer& layer, std::size_t state, float fade)
{
    const std::uint64_t left = GetState(layer).name;
    const bool wasTold = !layer.isNew;
    _hasSwappedSprites |= GetClip(layer).swapsSprites;
    layer.state = state;
    ++layer.entry;
    layer.time = 0;
    layer.told = -1;
    layer.isNew = true;
    layer.isOver = layer.isBound = false;
    _isAsked = true;
    _beginsFade = true;
    _faded = 0;
    _fadeLength = fade;
    if (wasTold && IsRunning())
        Tell(Notice::Left, left);
}

bool Animator::CanChange(const Layer& layer, const AnimationChange& change) const
{
    if (change.atEnd && !layer.isOver)
        return false;
    bool isTriggered = false;
    for (const auto& [name, condition] : change.conditions)
    {
        const auto parameter =
            std::find_if(_parameters.begin(), _parameters.end(), [&](const Parameter& p) { return p.name == name; });
        if (!condition.IsMet(parameter == _parameters.end() ? 0 : parameter->value))
            return false;
        isTriggered |= parameter != _parameters.end() && parameter->isTrigger;
    }
    return isTriggered || change.target != layer.state;
}

bool Animator::Change(Layer& layer, const std::vector<AnimationChange>& changes)
{
    const auto change =
        std::find_if(changes.begin(), changes.end(), [&](const auto& change) { return CanChange(layer, change); });
    if (change == changes.end())
        return false;
    for (const auto& [name, condition] : change->conditions)
        if (Parameter& parameter = GetParameter(name); parameter.isTrigger)
            parameter = {name, 0, false};
    Enter(layer, change->target, change->fade);
    return true;
}

// --- time

Animator* Animator::FindRunning(const AnimationSets& sets, std::uint64_t after)
{
    const auto found = std::ranges::upper_bound(sets._running, after, {}, &Animator::_number);
    return found == sets._running.end() ? nullptr : *found;
}

void Animator::UpdateAll(const AnimationSets& sets, const Clocks& clocks)
{
    const float inGame = clocks.GetDelta(Clock::Game), inFrames = clocks.GetDelta(Clock::Frame);
    std::uint64_t number = 0; // what one of them tells may create, switch and destroy others, and itself
    while (Animator* const animator = FindRunning(sets, number))
    {
        number = animator->_number;
        try
        {
            animator->MoveOn(animator->isRealTime ? inFrames : inGame);
            if (animator->_objects)
                animator->_objects->Show(animator->ComputePose(*animator->_objects));
        }
        catch (...)
        {
            Log::Error("The animator of \"{}\" failed: {}", animator->GetObject().GetPath(),
                       ErrorText(std::current_exception()));
        }
    }
}

void Animator::MoveOn(float seconds)
{
    if (_set->asksSpeed && seconds > 0)
        MeasureSpeed(seconds);
    const bool isAsked = std::exchange(_isAsked, false);
    _faded += seconds;
    for (Layer& layer : _layers)
        MoveOn(layer, seconds * speed, isAsked);
}

// Softened, since bodies move in steps of their own.
void Animator::MeasureSpeed(float seconds)
{
    const Vector2 position = GetObject().GetPosition();
    const float now = glm::distance(position, _lastPosition.value_or(position)) / seconds;
    _lastPosition = position;
    if (now == 0 && _moved < 0.01f)
        return;
    _moved = Mix(_moved, std::min(now, 30.0f), std::min(seconds * 12, 1.0f));
    SetFloat("Speed", _moved);
}

// Between half and twice as fast as it was made for, whatever the ground does.
float Animator::GetRate(const AnimationState& state, const AnimationClip& clip) const
{
    float rate = state.speed;
    for (const Parameter& parameter : _parameters)
        if (parameter.name == state.speedParameter)
            rate *= parameter.value;
    if (state.stride > 0)
        rate *= std::clamp(_moved * clip.length / state.stride, 0.5f, 2.0f);
    return rate;
}

void Animator::MoveOn(Layer& layer, float seconds, bool isAsked)
{
    const AnimationState& state = GetState(layer);
    const AnimationClip& clip = GetClip(layer);
    const std::uint32_t entry = layer.entry;
    if (std::exchange(layer.isNew, false))
        Tell(Notice::Entered, state.name);
    if (layer.entry != entry)
        return;
    if (layer.told < 0 && layer.time == 0 && state.startsAnywhere)
        layer.time = layer.told = clip.length * FindPhase(GetObject().GetPosition());

    layer.time += seconds * GetRate(state, clip);
    if (layer.time >= clip.length)
    {
        isAsked |= !std::exchange(layer.isOver, true);
        if (!TellCalls(layer, clip.length))
            return;
        layer.time = clip.loops ? std::fmod(layer.time, clip.length) : clip.length;
        layer.told = clip.loops ? -1 : clip.length;
    }
    if (TellCalls(layer, layer.time) && isAsked)
        Change(layer, layer.states->any) || Change(layer, state.next);
}

bool Animator::TellCalls(Layer& layer, float upTo)
{
    const AnimationClip& clip = GetClip(layer);
    const std::uint32_t entry = layer.entry;
    const float told = std::exchange(layer.told, upTo);
    for (const AnimationClip::Event& event : clip.events)
        if (event.at > told && event.at <= upTo && layer.entry == entry)
            Tell(Notice::Called, event.name);
    return layer.entry == entry;
}

// --- poses

void Animator::ForgetParts()
{
    for (Layer& layer : _layers)
        layer.isBound = false;
    _pose.clear();
}

void Animator::Bind(Layer& layer, IPosed& posed)
{
    layer.isBound = true;
    layer.parts.clear();
    for (const auto& [name, part] : GetClip(layer).parts)
        layer.parts.push_back(static_cast<std::int8_t>(posed.FindPart(layer.states->prefix + name)));
}

std::span<const PartPose> Animator::ComputePose(IPosed& posed)
{
    for (Layer& layer : _layers)
        if (!layer.isBound)
            Bind(layer, posed);
    if (std::exchange(_hasSwappedSprites, false))
        for (std::size_t i = 0; i < posed.CountParts(); ++i)
            posed.SwapSprite(static_cast<int>(i), nullptr);
    _difference.reserve(posed.CountParts());
    if (_beginsFade)
        _difference = _pose;

    _pose.assign(posed.CountParts(), {});
    for (const Layer& layer : _layers)
    {
        Pose(layer, posed);
        if (GetState(layer).isAlone)
            break;
    }
    FadeFromLast();
    return _pose;
}

void Animator::Pose(const Layer& layer, IPosed& posed)
{
    const AnimationClip& clip = GetClip(layer);
    for (const AnimationClip::Track& track : clip.tracks)
        if (const int part = layer.parts[track.part]; part >= 0)
        {
            float& value = _pose[static_cast<std::size_t>(part)][track.value];
            value = track.curve.Evaluate(layer.time) + (layer.states->isAdded ? value : 0);
        }
    if (clip.swapsSprites)
        SwapSprites(layer, posed);
}

void Animator::SwapSprites(const Layer& layer, IPosed& posed)
{
    std::size_t place = 0;
    for (const auto& [name, part] : GetClip(layer).parts)
    {
        const int target = layer.parts[place++];
        const std::string* shown = nullptr;
        for (const AnimationClip::SpriteChange& change : part.sprites)
            if (change.at <= layer.time)
                shown = &change.sprite.name;
        if (target >= 0 && !part.sprites.empty())
            posed.SwapSprite(target, shown);
    }
}

void Animator::FadeFromLast()
{
    const std::size_t count = _pose.size();
    if (std::exchange(_beginsFade, false))
    {
        const bool isKnown = _difference.size() == count;
        _difference.resize(count);
        for (std::size_t i = 0; i < count; ++i)
            for (std::size_t value = 0; value < PoseValueCount; ++value)
                _difference[i][value] = isKnown ? _difference[i][value] - _pose[i][value] : 0;
        for (PartPose& part : _difference) // the short way round
            part[PoseTurn] = std::remainder(part[PoseTurn], 360.0f);
    }
    if (_faded >= _fadeLength || _difference.size() != count)
        return;
    const float part = _faded / _fadeLength, left = (1 - part) * (1 - part) * (1 + 2 * part);
    for (std::size_t i = 0; i < count; ++i)
        for (std::size_t value = 0; value < PoseValueCount; ++value)
            _pose[i][value] += _difference[i][value] * left;
}
