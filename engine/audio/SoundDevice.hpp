// The machine's loudspeaker, the sounds it was given, and what plays one of them. It closes with the last of those who
// hold it, so that work on other threads may end after the game's audio.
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

    float GetSeconds() const { return _seconds; }

private:
    friend class SoundSource;

    std::shared_ptr<SoundDevice> _device;
    unsigned _number = 0;
    float _seconds;
};

// Plays a sound from when it is told to until its end, or for ever.
class SoundSource
{
public:
    SoundSource(std::shared_ptr<const SoundBuffer> buffer, bool loops);
    SoundSource(const SoundSource&) = delete;
    SoundSource& operator=(const SoundSource&) = delete;
    ~SoundSource();

    void Start();
    bool IsOver() const;

    void SetVolume(float volume);
    void SetPitch(float pitch);
    // From -1, all left, to 1. Sounds with two channels stay as they were mixed.
    void SetSide(float side);

    float GetTime() const;
    void SetTime(float seconds); // beyond its end it begins anew

private:
    std::shared_ptr<const SoundBuffer> _buffer;
    unsigned _number = 0; // 0 if the device can play no more at once: then it is over
};
