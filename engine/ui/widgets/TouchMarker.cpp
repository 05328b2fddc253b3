#include "engine/ui/widgets/TouchMarker.hpp"

#include "engine/base/Fields.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Prototype.hpp"

void TouchMarker::Describe(Fields<TouchMarker>& fields)
{
    fields.Add<&TouchMarker::_mark>("mark");
}

void TouchMarker::Update()
{
    const auto& touches = _input->GetTouches();
    const bool isTouched = !touches.empty() && touches.front().phase != TouchPhase::Ended;
    _mark->SetActive(isTouched);
    if (isTouched)
        _mark->SetPosition(touches.front().position);
}
