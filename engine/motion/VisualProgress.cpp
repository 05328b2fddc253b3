#include "engine/motion/VisualProgress.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/scene/Prototype.hpp"

void VisualProgress::Describe(Fields<VisualProgress>& fields)
{
    fields.Add<&VisualProgress::_animator>("animator");
    fields.Add<&VisualProgress::_newClip>("newClip");
    fields.Add<&VisualProgress::_idleClip>("idleClip");
    fields.Add<&VisualProgress::_levels>("levels");
}

void VisualProgress::Level::Describe(Fields<Level>& fields)
{
    fields.Add<&Level::raise>("raise");
    fields.Add<&Level::idle>("idle");
    fields.Add<&Level::look>("look");
}

void VisualProgress::Awake()
{
    if (_animator)
        _animator->Entered("Idle").AddListener<&VisualProgress::ShowLook>(this);
}

void VisualProgress::SetLevel(int level, Arrival arrival)
{
    if (level == _level)
        return;
    if (level < 0 || level >= CountLevels())
        return Log::Error("{} has no look for level {}. Add it to the template.", GetObject().GetPath(), level);
    _level = level;
    if (_animator)
    {
        const Level& wanted = _levels[static_cast<std::size_t>(level)];
        _animator->ReplaceClip(_newClip, wanted.raise);
        _animator->ReplaceClip(_idleClip, wanted.idle);
        _animator->SetTrigger(arrival == Arrival::IsRaised ? "New" : "Idle");
    }
    if (!_animator || arrival == Arrival::IsThere)
        ShowLook();
}

void VisualProgress::ShowLook()
{
    if (_level >= 0)
        _levels[static_cast<std::size_t>(_level)].look.Apply();
}
