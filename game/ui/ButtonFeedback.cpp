#include "game/ui/ButtonFeedback.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"

void ButtonFeedback::Describe(Fields<ButtonFeedback>& fields)
{
    fields.Add<&ButtonFeedback::_tapped>("tapped");
    fields.Add<&ButtonFeedback::_refused>("refused");
}

void ButtonFeedback::Awake()
{
    if (auto* const button = GetObject().Find<Button>())
    {
        button->tapped.Listen(*this, [this] { Play(_tapped); });
        button->refused.Listen(*this, [this] { Play(_refused); });
    }
    if (auto* const toggle = GetObject().Find<Toggle>())
        toggle->changed.Listen(*this, [this](bool) { Play(_tapped); });
}

void ButtonFeedback::Play(const NameIn<Feedbacks>& feedback)
{
    _played.Complete(); // so that it keeps its size, however fast it is tapped
    _played = _feedbacks->Play(*this, feedback, {.at = {}, .object = &GetObject()});
}
