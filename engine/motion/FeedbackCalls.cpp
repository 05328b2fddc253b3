#include "engine/motion/FeedbackCalls.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/Underfoot.hpp"
#include "engine/render/WorldView.hpp"

namespace
{
constexpr float Margin = 3; // world units beyond the screen from which steps are still heard
} // namespace

void FeedbackCalls::Describe(Fields<FeedbackCalls>& fields)
{
    fields.Add<&FeedbackCalls::_calls>("calls");
    fields.Add<&FeedbackCalls::_instead>("instead");
}

void FeedbackCalls::Awake()
{
    _figure = GetObject().Find<Figure>();
    for (const auto& [call, feedback] : _calls)
        GetObject().Get<Animator>().Called(AnimationName(call)).Listen(*this, [this, &played = feedback] {
            Play(played);
        });
}

void FeedbackCalls::Play(const NameIn<Feedbacks>& feedback)
{
    const Vector2 at = GetObject().GetPosition();
    if (!IsRunning() || !_view->GetShown().Grown(Margin).Contains(at))
        return;
    const auto other = _figure ? _instead.find(_figure->GetKind()) : _instead.end();
    _feedbacks->Play(*this, other == _instead.end() ? Underfoot::Find(GetWorld(), feedback, at) : other->second,
                     {.at = at});
}
