#include "game/world/sounds/Ambience.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/render/WorldView.hpp"

namespace
{
constexpr float FadeTime = 2; // seconds
} // namespace

void Ambience::Describe(Fields<Ambience>& fields)
{
    fields.Add<&Ambience::_piece>("music");
    fields.Add<&Ambience::_always>("always");
    fields.Add<&Ambience::_sometimes>("sometimes");
    fields.Add<&Ambience::_pause>("pause");
}

void Ambience::OnEnable()
{
    if (!_piece.name.empty())
        _played = _music->Play(_piece.name);
    for (const auto& sound : _always)
        _heard.push_back(_audio->Loop(*this, sound.name, {.fadeIn = FadeTime}));
    if (!_sometimes.empty())
        CallLater();
}

void Ambience::OnDisable()
{
    _played.Release();
    for (Voice& voice : _heard)
        voice.Stop(FadeTime);
    _heard.clear();
    _next.Cancel();
}

void Ambience::CallLater()
{
    _next = _calls->In(*this, Clock::Game, _random->Number(_pause.x, _pause.y), [this] {
        const Rect& shown = _view->GetShown();
        const Vector2 somewhere = shown.GetCentre() + _random->OnUnitCircle() * shown.GetWidth() * 0.5f;
        _audio->Play(_random->Pick(_sometimes)->name, {.at = somewhere, .pitch = _random->Number(0.92f, 1.08f)});
        CallLater();
    });
}
