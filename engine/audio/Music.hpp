// The music that plays, one piece of content/music at a time. Whoever wants one holds it for as long as he does; who
// asked last is heard, and once he lets go, the piece before goes on where it was.
//
//     _music = music.Play("fight");        // a Hold
#pragma once

#include "engine/audio/Voice.hpp"
#include "engine/base/Hold.hpp"

#include <map>
#include <vector>

class Audio;
class Clocks;

class Music : public Owner
{
public:
    Music(Audio& audio, const Clocks& clocks) : _audio(&audio), _clocks(&clocks) {}

    void Tick();

    Hold Play(std::string piece);
    // Empty while there is none.
    const std::string& GetPiece() const { return _piece; }
    // For what is to keep step with it, or to speak over it.
    Voice GetVoice() const { return _voice; }

    // Whether there is a piece of that name.
    bool Has(const std::string& piece) const;
    static std::string GetFile(const std::string& piece) { return "music/" + piece + ".ogg"; }

private:
    struct Wish
    {
        std::uint64_t number;
        std::string piece;
    };

    Audio* _audio;
    const Clocks* _clocks;
    std::vector<Wish> _wishes; // the last one is heard
    std::uint64_t _given = 0;
    std::string _piece;
    std::string _wanted; // played once it has been wanted for a moment
    float _wantedFor = 0;
    Voice _voice;
    std::map<std::string, float> _left; // where each piece was left, in seconds
};
