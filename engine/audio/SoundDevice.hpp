// The machine's loudspeaker, and the sounds it was given. It closes with the last of those who hold it, so that work on
// other threads may end after the game's audio.
#pragma once

#include "engine/audio/SoundClip.hpp"

#include <memory>

class SoundDevice
{
public:
    // Null without a loudspeaker. Slow: for other threads.
    static std::shared_ptr<SoundDevice> Open();
    // Mixes only when Record asks for it: what tests listen to.
    static std::shared_ptr<SoundDevice> OpenInMemory(int rate);
    ~SoundDevice();

    void SetPaused(bool isPaused);
    // The next so many seconds of one in memory: left and right in turn, from -1 to 1.
    std::vector<float> Record(float seconds);

private:
    SoundDevice(void* device, int rate);

    void* _device;
    void* _context;
    int _rate; // of one in memory
};

// A copy of a clip that the device can play any number of times at once.
class SoundBuffer
{
public:
    SoundBuffer(std::shared_ptr<SoundDevice> device, const SoundClip& clip);
    SoundBuffer(const SoundBuffer&) = delete;
    SoundBuffer& operator=(const SoundBuffer&) = delete;
    ~SoundBuffer();

    unsigned GetNumber() const { return _number; } // as OpenAL knows it
    float GetSeconds() const { return _seconds; }

private:
    std::shared_ptr<SoundDevice> _device;
    unsigned _number = 0;
    float _seconds;
};
