#include "engine/audio/SoundSource.hpp"

#include <AL/al.h>
#include <cmath>

SoundSource::SoundSource()
{
    alGenSources(1, &_number);
    alSourcei(_number, AL_SOURCE_RELATIVE, AL_TRUE);
}

SoundSource::~SoundSource()
{
    alDeleteSources(1, &_number);
}

void SoundSource::SetVolume(float volume)
{
    alSourcef(_number, AL_GAIN, volume);
}

void SoundSource::SetPitch(float pitch)
{
    alSourcef(_number, AL_PITCH, pitch);
}

void SoundSource::SetSide(float side)
{
    alSource3f(_number, AL_POSITION, side, 0, -std::sqrt(1 - side * side));
}

bool SoundSource::IsStopped() const
{
    ALint state = AL_STOPPED;
    alGetSourcei(_number, AL_SOURCE_STATE, &state);
    return state != AL_PLAYING;
}

float SoundSource::GetOffset() const
{
    ALfloat seconds = 0;
    alGetSourcef(_number, AL_SEC_OFFSET, &seconds);
    return seconds;
}

void SoundSource::SetOffset(float seconds)
{
    alSourcef(_number, AL_SEC_OFFSET, seconds);
}

// --- short ones

ShortSource::ShortSource(std::shared_ptr<const SoundBuffer> buffer, bool loops) : _buffer(std::move(buffer))
{
    alSourcei(_number, AL_BUFFER, static_cast<ALint>(_buffer->GetNumber()));
    alSourcei(_number, AL_LOOPING, loops);
}

ShortSource::~ShortSource()
{
    // The buffer goes before the source does, and it must not be in use then.
    alSourceStop(_number);
    alSourcei(_number, AL_BUFFER, 0);
}

void ShortSource::Start()
{
    alSourcePlay(_number);
}

void ShortSource::SetTime(float seconds)
{
    SetOffset(std::fmod(seconds, _buffer->GetSeconds()));
}
