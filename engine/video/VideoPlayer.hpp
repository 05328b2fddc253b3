// Plays a video of content/video on the Image of its object, which is not seen before the first picture is there.
//
//     auto begun = _player->Play("intro");
//     co_await begun;                          // its size and length are known now; throws if it cannot be read
//     _player->ended.Listen(*this, [this] { GoOn(); });
//
// The pictures follow the sound, and game time does not matter.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Voice.hpp"
#include "engine/base/Promise.hpp"
#include "engine/base/Signal.hpp"
#include "engine/scene/Component.hpp"

class Audio;
class Clocks;
class Picture;
class UiImage;
class VideoReader;
class Videos;
class Worker;

class VideoPlayer : public Component
{
public:
    static void Describe(Fields<VideoPlayer>& fields);

    // In place of the one that plays. Settles once it has begun, or was stopped before that.
    Promise<> Play(std::string video);
    // The picture goes, and with it all that it takes in memory.
    void Stop();

    bool IsPlaying() const { return _reader != nullptr; }
    float GetTime() const { return _time; } // in seconds
    float GetSeconds() const;               // how long it is
    Vector2 GetNativeSize() const;          // in pixels
    void SetVolume(float volume, float seconds = 0);

    // Not if it was stopped. Its last picture stays.
    Signal<> ended;

protected:
    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override { Stop(); }

private:
    void PlayOwn();
    Promise<> ShowPicture(std::shared_ptr<VideoReader> reader);

    Needed<const Videos> _videos;
    Needed<Audio> _audio;
    Needed<Worker> _worker;
    Needed<const Clocks> _clocks;
    UiImage* _image = nullptr;

    NameIn<Videos> _video; // plays when it is enabled, if there is one
    bool _loops = false;
    float _volume = 1;

    int _asked = 0;                       // a number for each call of Play or Stop
    std::shared_ptr<VideoReader> _reader; // while it plays
    std::unique_ptr<Picture> _picture;
    Voice _voice;
    float _time = 0;
    bool _isReading = false;
};
