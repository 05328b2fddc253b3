// All that is heard: the files of content/sounds by their names, and music and films by way of their players.
//
//     audio.Play("axe-hit", {.at = tree.GetPosition()});       // once
//     _fire = audio.Loop(*this, "fire", {.at = GetPlace()});   // until it is stopped, or its owner has ended
//     _fire.SetVolume(0.3f, 2);
//
// A sound that is heard often has several takes: "hit.ogg", "hit~2.ogg", … They are played in turn.
//
// What is far from the middle of the screen is heard less, and a little from its side. Files are read on other threads
// when first asked for; short ones are kept. Without a loudspeaker, or until it is found, the game runs the same.
#pragma once

#include "engine/audio/ISoundPlayer.hpp"
#include "engine/audio/Voice.hpp"
#include "engine/base/Promise.hpp"
#include "engine/base/Scope.hpp"

#include <filesystem>
#include <map>

class Clocks;
class Worker;
class WorldView;

class Audio : public Owner, public ISoundPlayer, public IAudioTracks
{
public:
    // Called on another thread, since some systems take their time. May give null.
    using DeviceOpener = std::function<std::shared_ptr<SoundDevice>()>;

    // Silent without an opener.
    Audio(std::filesystem::path content, DeviceOpener open) : _content(std::move(content)), _open(std::move(open)) {}
    void Initialize();
    void Tick();
    void OnApplication(ApplicationNotice notice);

    Voice Play(const std::string& sound, const VoiceSettings& settings = {});
    Voice Loop(const Owner& owner, const std::string& sound, VoiceSettings settings = {});
    // Any file of the content that has sound in it. Ends with its owner.
    Voice PlayFile(const Owner& owner, const std::string& file, const VoiceSettings& settings);

    void Play(const std::string& sound, std::optional<Vector2> at, float volume, float pitch) override;
    void HushMusic(float seconds) override;
    void SetMuted(AudioTrack track, bool isMuted) override;
    void SetVolume(AudioTrack track, float volume, float seconds = 0);

    bool HasFile(const std::string& file) const { return std::filesystem::exists(_content / file); }
    // Whether there is a sound of that name.
    bool Has(const std::string& sound) const { return HasFile(GetFile(sound)); }
    // Of all sounds, in their order.
    std::vector<std::string> GetNames() const;

private:
    using State = Voice::State;
    struct Track
    {
        Fade volume;
        bool isMuted = false;
    };
    struct File
    {
        float seconds = 0;                         // 0 until it was looked at
        std::shared_ptr<const SoundBuffer> buffer; // of a short one
        bool isAskedFor = false;
        bool isBroken = false;
    };

    struct Takes
    {
        int count = 0, last = 0;
    };

    static std::string GetFile(const std::string& sound) { return "sounds/" + sound + ".ogg"; }
    std::string PickTake(const std::string& sound);
    Voice Add(const std::string& file, const VoiceSettings& settings, std::optional<LifeRef> owner);
    Promise<> Open();
    Promise<> Read(std::string name, File& file);
    void BeginWaiting();
    void Begin(State& voice);
    std::unique_ptr<SoundSource> MakeSource(const State& voice, const File& file) const;
    bool GivesWay(const State& voice);
    bool Step(State& voice, float seconds);
    static void Rest(State& voice);
    void Apply(State& voice) const;
    float GetCarried(const std::optional<Vector2>& place) const;

    const std::filesystem::path _content;
    const DeviceOpener _open;
    Needed<const Clocks> _clocks;
    Needed<Worker> _worker;
    Needed<const WorldView> _view;

    std::shared_ptr<SoundDevice> _device;
    bool _isSilent = true; // for good: nobody will hear anything
    std::array<Track, 2> _tracks;
    float _hushedFor = 0; // seconds
    std::map<std::string, File> _files;
    std::map<std::string, Takes> _takes;
    std::vector<std::shared_ptr<State>> _voices;
};
