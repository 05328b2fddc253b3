#include "engine/audio/SoundDevice.hpp"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

namespace
{
void SayNothing(const char*, int, const char*, int, const char*, ...) {}

// On a machine without a loudspeaker, Linux's sound library fills the log with all the places where it has looked.
void HushSystem()
{
    void* const library = dlopen("libasound.so.2", RTLD_LAZY);
    if (void* const set = library ? dlsym(library, "snd_lib_error_set_handler") : nullptr)
        reinterpret_cast<int (*)(decltype(&SayNothing))>(set)(&SayNothing);
}
} // namespace

// --- the device

std::shared_ptr<SoundDevice> SoundDevice::Open()
{
    HushSystem();
    ALCdevice* const device = alcOpenDevice(nullptr);
    return device ? std::shared_ptr<SoundDevice>(new SoundDevice(device, 0)) : nullptr;
}

std::shared_ptr<SoundDevice> SoundDevice::OpenInMemory(int rate)
{
    return std::shared_ptr<SoundDevice>(new SoundDevice(alcLoopbackOpenDeviceSOFT(nullptr), rate));
}

SoundDevice::SoundDevice(void* device, int rate) : _device(device), _rate(rate)
{
    const ALCint inMemory[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_STEREO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_FLOAT_SOFT,
                               ALC_FREQUENCY,
                               rate,
                               ALC_HRTF_SOFT,
                               ALC_FALSE,
                               0};
    auto* const opened = static_cast<ALCdevice*>(device);
    _context = alcCreateContext(opened, rate ? inMemory : nullptr);
    alcMakeContextCurrent(static_cast<ALCcontext*>(_context));
    alDistanceModel(AL_NONE);   // the game's audio says itself how far a sound carries
    alListenerf(AL_GAIN, 0.8f); // room for a whole pack at once
}

SoundDevice::~SoundDevice()
{
    if (alcGetCurrentContext() == _context)
        alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(_context));
    alcCloseDevice(static_cast<ALCdevice*>(_device));
}

void SoundDevice::SetPaused(bool isPaused)
{
    (isPaused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(static_cast<ALCdevice*>(_device));
}

std::vector<float> SoundDevice::Record(float seconds)
{
    const auto frames = static_cast<int>(seconds * static_cast<float>(_rate));
    std::vector<float> heard(static_cast<std::size_t>(frames) * 2);
    alcRenderSamplesSOFT(static_cast<ALCdevice*>(_device), heard.data(), frames);
    return heard;
}

// --- what it was given

SoundBuffer::SoundBuffer(std::shared_ptr<SoundDevice> device, const SoundClip& clip)
    : _device(std::move(device)), _seconds(clip.GetSeconds())
{
    alGenBuffers(1, &_number);
    alBufferData(_number, clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, clip.samples.data(),
                 static_cast<ALsizei>(clip.samples.size() * sizeof(std::int16_t)), clip.rate);
}

SoundBuffer::~SoundBuffer()
{
    alDeleteBuffers(1, &_number);
}
