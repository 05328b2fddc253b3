// The whole game with the hero in one of its lands, for the workloads that measure what a player feels. Only the
// processor's side of drawing counts: a software renderer would else lay its own work on top.
#pragma once

#include "engine/app/Engine.hpp"
#include "engine/input/Input.hpp"
#include "game/app/ProgramOptions.hpp"

class TrailhandEntity;

class PlayedLand
{
public:
    // `lines`: of the screen, which has 16 by 9. Its pictures, once painted, are kept for the next run, as a player's
    // are; his record is not.
    explicit PlayedLand(const std::string& level = "PrairiesLevel", int lines = 720);
    ~PlayedLand();

    // Whatever the game's levels can ask for.
    template <class T>
    T& Get() const
    {
        return GetCommon().Get<T>();
    }
    TrailhandEntity& GetHero() const;
    const std::filesystem::path& GetContent() const { return _options.game.content; }
    // The names of all scenes with a level in them, the lands first.
    std::vector<std::string> GetLevels() const;

    bool IsTravelling() const;
    // Until he can act there.
    void Enter(const std::string& level);
    void Press(Key key) { _engine.GetScope().Get<Input>().PressKey(key); }
    void Release(Key key) { _engine.GetScope().Get<Input>().ReleaseKey(key); }

    void Logic();
    void Frame();
    // The milliseconds that the main thread worked for a frame. Between two of them the other threads get as much time
    // as those of a phone.
    double TimeFrame();

private:
    static ProgramOptions MakeOptions(const ManualTime& time, const std::string& level, int lines);
    const Scope& GetCommon() const;
    bool IsPlaying() const;

    ManualTime _time;
    const ProgramOptions _options;
    mutable Engine _engine;
};
