// Plays one sound from when it is started until its end, or for ever.
#pragma once

#include "engine/audio/SoundDevice.hpp"

class SoundSource
{
public:
    SoundSource();
    SoundSource(const SoundSource&) = delete;
    SoundSource& operator=(const SoundSource&) = delete;
    virtual ~SoundSource();

    void SetVolume(float volume);
    void SetPitch(float pitch);
    // From -1, all left, to 1. Sounds with two channels stay as they were mixed.
    void SetSide(float side);

    virtual void Start() = 0;
    // Once a frame, with the seconds it took.
    virtual void Update(float) {}
    virtual bool IsOver() const = 0;
    virtual float GetTime() const = 0;       // seconds from its beginning
    virtual void SetTime(float seconds) = 0; // beyond its end it begins anew

protected:
    bool IsStopped() const;
    float GetOffset() const; // in what the device has of it
    void SetOffset(float seconds);

    unsigned _number = 0; // 0 if the device can play no more at once: then it is stopped
};

// A short one, which is in memory as a whole.
class ShortSource : public SoundSource
{
public:
    ShortSource(std::shared_ptr<const SoundBuffer> buffer, bool loops);
    ~ShortSource() override;

    void Start() override;
    bool IsOver() const override { return IsStopped(); }
    float GetTime() const override { return GetOffset(); }
    void SetTime(float seconds) override;

private:
    std::shared_ptr<const SoundBuffer> _buffer;
};
