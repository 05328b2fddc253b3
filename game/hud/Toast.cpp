#include "game/hud/Toast.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"

#include <algorithm>

namespace
{
constexpr float PopTime = 0.25f, StayTime = 0.75f, ShrinkTime = 0.5f;
constexpr float ReadingTime = 0.04f; // for each letter: a whole sentence stays longer than a word
constexpr float JumpTime = 0.3f;
constexpr float RiseTime = 1.5f, SwellTime = 0.5f, FadeTime = 0.25f;
} // namespace

void Toast::Describe(Fields<Toast>& fields)
{
    fields.Add<&Toast::_text>("text");
}

void Toast::Show(std::string_view text, const Colour& colour, float size)
{
    if (_usualSize == 0)
        _usualSize = _text->GetFontSize();
    _text->SetText(text);
    _text->SetFontSize(_usualSize * size);
    _text->SetColour(colour);
    GameObject& words = _text->GetObject();
    words.SetLocalPosition({0, 0});
    words.SetLocalScale(Vector2(0));
    _isFollowing = false;
}

void Toast::Pop(std::string_view text, const Colour& colour, float size)
{
    Show(text, colour.WithOpacity(0), size);
    Stay();
}

void Toast::Count(std::string_view thing, int amount, const Colour& colour)
{
    const bool isMore = thing == _thing;
    _thing = thing;
    _amount = isMore ? _amount + amount : amount;
    const std::string text = _amount > 1 ? _thing + " (" + std::to_string(_amount) + ")" : _thing;
    if (!isMore)
        return Pop(text, colour, 1);
    _text->SetText(text);
    _text->GetObject().SetLocalScale(Vector2(0.8f)); // a small hop
    Stay();
}

void Toast::Stay()
{
    GameObject& words = _text->GetObject();
    const float stay = std::max(StayTime, ReadingTime * static_cast<float>(_text->GetText().size()));
    _life.Stop();
    // Also while time stands still, or they would hang about behind a talk.
    _life = _tweens
                ->Play(*this, Sequence()
                                  .Append(ScaleTo(words, 1), PopTime, Ease::OutBack)
                                  .Join(FadeTo(words, 1), PopTime)
                                  .Pause(stay)
                                  .Append(ScaleTo(words, 0), ShrinkTime, Ease::InSine)
                                  .Call([this] { Leave(); }))
                .On(Clock::Frame);
}

void Toast::Rise(std::string_view text)
{
    _events->AddListener<&Toast::OnTransition>(this);
    Show(text, {}, 1);
    GameObject& words = _text->GetObject();
    const float unit = 1 / GetObject().GetLocalScale().y;
    _life = _tweens
                ->Play(*this, Sequence()
                                  .Append(MoveBy(words, {0, unit}), RiseTime, Ease::Linear)
                                  .Join(ScaleTo(words, 1), SwellTime, Ease::OutBack)
                                  .Insert(RiseTime - FadeTime, FadeTo(words, 0), FadeTime)
                                  .Call([this] { Leave(); }))
                .On(Clock::Frame);
}

void Toast::Jump(std::string_view text, const Colour& colour, bool isHeavy)
{
    Show(text, colour, isHeavy ? 1.6f : 1.2f);
    GameObject& words = _text->GetObject();
    words.SetLocalRotation(0);
    const float unit = 1 / GetObject().GetLocalScale().y;
    Sequence jump;
    jump.Append(MoveBy(words, {0, unit * (isHeavy ? 1.1f : 0.85f)}), JumpTime, Ease::OutBack)
        .Join(ScaleTo(words, 1), JumpTime / 2, Ease::OutBack);
    if (isHeavy)
        jump.Join(ShakeTurn(words, 25, 5), JumpTime, Ease::Linear);
    _life = _tweens->Play(*this, jump.Pause(JumpTime).Append(FadeTo(words, 0), FadeTime).Call([this] { Leave(); }));
}

void Toast::Follow(GameObject& target, float height)
{
    _target = &target;
    _above = height;
    _isFollowing = true;
    LateUpdate();
}

float Toast::GetHeight() const
{
    _text->GetRectTransform().UpdateLayout();
    return _text->GetSize().y * GetObject().GetLocalScale().y;
}

void Toast::LateUpdate()
{
    if (!_isFollowing)
        return;
    if (_target)
        GetObject().SetPosition(_target->GetPosition() + Vector2(0, _above));
    else
        Leave();
}

void Toast::Leave()
{
    _life.Stop();
    _events->RemoveListener<&Toast::OnTransition>(this);
    _isFollowing = false;
    _thing.clear();
    gone.Notify(*this);
    _pools->Return(GetObject());
}
