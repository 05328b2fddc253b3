#include "samples/WorldPages.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/input/Input.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Body.hpp"
#include "engine/render/Line.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/DropDown.hpp"

std::optional<Vector2> FindTouchedPlace(const Input& input, const WorldView& view)
{
    for (const Touch& touch : input.GetTouches())
        if (touch.phase == TouchPhase::Began && !touch.isTaken)
            return view.ToWorld(touch.position);
    return {};
}

namespace
{
// Shows an object's figure as one that moves at this speed.
void ShowMovement(const GameObject& object, Vector2 velocity)
{
    if (auto* const animator = object.FindInChildren<Animator>())
        animator->SetBool("IsRunning", glm::length(velocity) > 0.1f);
    if (auto* const figure = object.FindInChildren<Figure>(); figure && velocity.x != 0)
        figure->SetLooksLeft(velocity.x < 0);
}

void Speak(const GameObject& object, std::string_view words)
{
    if (auto* const text = object.FindInChildren<UiText>()) // none once its page is left
        text->SetText(words);
}
} // namespace

// --- physics

void Restless::Update()
{
    auto& body = GetObject().Get<Body>();
    _left -= _clocks->GetDelta();
    const Vector2 place = GetObject().GetPosition();
    if (const auto touched = FindTouchedPlace(*_input, *_view); touched && glm::distance(*touched, place) < 3)
    {
        body.SetVelocity(Normalised(place - *touched) * 5.0f);
        _left = 0.8f;
    }
    else if (_left <= 0)
    {
        body.SetVelocity(_random->Chance(0.4f) ? Vector2(0) : _random->OnUnitCircle());
        _left = _random->Number(1, 3);
    }
    ShowMovement(GetObject(), body.GetVelocity());
}

// --- paths

void Pathfollower::Describe(Fields<Pathfollower>& fields)
{
    fields.Add<&Pathfollower::_way>("way");
}

void Pathfollower::Start()
{
    PathGrid grid({{-10, -6}, {10, 6}}, 0.25f);
    grid.BlockScenery(GetWorld(), ~LayerMask(0), 0.3f);
    _paths->SetGrid(std::move(grid));
}

void Pathfollower::Update()
{
    if (const auto goal = FindTouchedPlace(*_input, *_view))
        _paths->Find(*this, GetObject().GetPosition(), *goal, [this](Path path) {
            _points = std::move(path.points);
            _way->SetPoints(_points);
        });
    const Vector2 way = _points.empty() ? Vector2(0) : _points.front() - GetObject().GetPosition();
    ShowMovement(GetObject(), way * Speed);
    if (_points.empty())
        return;
    const float step = Speed * _clocks->GetDelta();
    if (glm::length(way) > step)
        return GetObject().SetPosition(GetObject().GetPosition() + Normalised(way) * step);
    GetObject().SetPosition(_points.front());
    _points.erase(_points.begin());
}

// --- particles

void EffectButton::Describe(Fields<EffectButton>& fields)
{
    fields.Add<&EffectButton::_effect>("effect");
    fields.Add<&EffectButton::_place>("place");
}

void EffectButton::Awake()
{
    GetObject().FindInChildren<UiText>(Search::All)->SetText(_effect.name.substr(_effect.name.find('-') + 1));
    GetObject().Get<Button>().tapped.AddListener<&EffectButton::Play>(this);
}

void EffectButton::Play()
{
    _pools->Take(_effect, _place);
}

// --- figures

void StateChooser::Awake()
{
    GetObject().Get<DropDown>().chosen.AddListener<&StateChooser::Choose>(this);
}

void StateChooser::Choose(int option)
{
    const std::string& state = GetObject().Get<DropDown>().GetOptions()[static_cast<std::size_t>(option)];
    GetWorld().ForEach<Animator>([&](Animator& animator) {
        // Those that last go on for as long as their parameter says so.
        animator.SetBool("IsRunning", state == "Walk" || state == "Run");
        animator.SetBool("IsEating", state == "Eat");
        animator.Play(AnimationName(state));
    });
}

// --- behaviour

void GoTask::Describe(Fields<GoTask>& fields)
{
    fields.Add<&GoTask::speed>("speed");
    fields.Add<&GoTask::x>("x");
    fields.Add<&GoTask::y>("y");
    fields.Add<&GoTask::isAnywhere>("anywhere");
}

void GoTask::Start()
{
    _goal = isAnywhere.Get() ? _random->In({{-3, -4}, {8, 3}}) : Vector2(x.Get(), y.Get());
    ShowMovement(GetObject(), _goal - GetObject().GetPosition());
}

void GoTask::Update()
{
    const Vector2 way = _goal - GetObject().GetPosition();
    const float step = speed.Get() * GetDelta();
    GetObject().SetPosition(GetObject().GetPosition() + Normalised(way) * std::min(step, glm::length(way)));
    if (glm::length(way) <= step)
        Succeed();
}

void GoTask::Stop(BehaviourEnd)
{
    ShowMovement(GetObject(), {0, 0});
}

void SayTask::Describe(Fields<SayTask>& fields)
{
    fields.Add<&SayTask::text>("text");
    fields.Add<&SayTask::seconds>("seconds");
}

void SayTask::Start()
{
    Speak(GetObject(), text);
}

void SayTask::Update()
{
    if (GetElapsed() >= seconds.Get())
        Succeed();
}

void SayTask::Stop(BehaviourEnd)
{
    Speak(GetObject(), "");
}

void IsCalled::Describe(Fields<IsCalled>& fields)
{
    fields.Add<&IsCalled::called>("called");
}

void AnswerTask::Describe(Fields<AnswerTask>& fields)
{
    fields.Add<&AnswerTask::called>("called");
}

void AnswerTask::Start()
{
    called.Set(false);
    Succeed();
}

void Caller::Update()
{
    const auto place = FindTouchedPlace(*_input, *_view);
    if (!place)
        return;
    Blackboard& blackboard = GetObject().Get<BehaviourTree>().GetBlackboard();
    blackboard.Set("X", place->x);
    blackboard.Set("Y", place->y);
    blackboard.Set("Called", true);
}
