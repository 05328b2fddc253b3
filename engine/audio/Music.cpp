#include "engine/audio/Music.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/base/Clocks.hpp"

namespace
{
constexpr float FadeOut = 1.5f; // seconds
constexpr float FadeIn = 1;
constexpr float Settled = 0.8f; // who only rides through a place does not hear its music begin
} // namespace

Hold Music::Play(std::string piece)
{
    const std::uint64_t number = ++_given;
    _wishes.push_back({number, std::move(piece)});
    return Hold([this, life = GetLife(), number] {
        if (!life.expired())
            std::erase_if(_wishes, [&](const Wish& wish) { return wish.number == number; });
    });
}

bool Music::Has(const std::string& piece) const
{
    return _audio->HasFile(GetFile(piece));
}

// Once a frame, so that one who lets go and another who takes over the same piece do not interrupt it.
void Music::Tick()
{
    const std::string wanted = _wishes.empty() ? "" : _wishes.back().piece;
    _wantedFor = std::exchange(_wanted, wanted) == wanted ? _wantedFor + _clocks->GetDelta(Clock::Frame) : 0;
    if (wanted == _piece || _wantedFor < Settled)
        return;
    _left[_piece] = _voice.GetTime();
    _voice.Stop(FadeOut);
    _piece = wanted;
    if (!_piece.empty())
        _voice = _audio->PlayFile(*this, GetFile(_piece),
                                  {.fadeIn = FadeIn, .from = _left[_piece], .loops = true, .track = AudioTrack::Music});
}
