#include "game/ui/ArrowHint.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"

void ArrowHint::Enter(ComponentTypes& types)
{
    types.Add<ArrowHint>("ArrowHint");
}

void ArrowHint::Describe(Fields<ArrowHint>& fields)
{
    fields.Add<&ArrowHint::_arrow>("arrow");
}

void ArrowHint::Update()
{
    constexpr float Pace = 6, Reach = 8;
    _seconds += _clocks->GetDelta(Clock::Frame);
    _arrow->SetLocalPosition({0, Reach * std::sin(_seconds * Pace)});
}
