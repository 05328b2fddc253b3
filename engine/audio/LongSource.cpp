#include "engine/audio/LongSource.hpp"

#include "engine/audio/SoundReader.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"

#include <AL/al.h>

#include <cmath>

namespace
{
constexpr float PartSeconds = 1;
constexpr std::size_t PartsAhead = 3; // longer than the longest frame
} // namespace

LongSource::LongSource(std::shared_ptr<SoundDevice> device, File file, Worker& worker)
    : _device(std::move(device)), _file(std::move(file)), _worker(worker)
{}

LongSource::~LongSource()
{
    End();
    alSourceStop(_number);
    alSourcei(_number, AL_BUFFER, 0);
}

void LongSource::Update(float seconds)
{
    if (_late)
        *_late += seconds;
    DropPlayed();
    if (!_isReading && !_isAtEnd && _parts.size() < PartsAhead)
        ReadPart().IgnoreErrors();
    PlayOn();
}

void LongSource::DropPlayed()
{
    ALint played = 0;
    alGetSourcei(_number, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played)
    {
        ALuint number = 0;
        alSourceUnqueueBuffers(_number, 1, &number);
        _begins += _parts.front()->GetSeconds();
        _parts.pop_front();
    }
}

Promise<> LongSource::ReadPart()
{
    _isReading = true;
    const auto read = _worker.Run(*this, [device = _device, file = _file, reader = _reader, jump = _jump] {
        const auto open = reader ? reader : std::make_shared<SoundReader>(file.path, file.loops);
        if (jump)
            open->SetTime(*jump);
        const SoundClip clip = open->Read(PartSeconds);
        return std::pair(open, clip.samples.empty() ? Part() : std::make_shared<const SoundBuffer>(device, clip));
    });
    const std::optional<float> jump = std::exchange(_jump, {});
    std::pair<std::shared_ptr<SoundReader>, Part> next;
    try
    {
        next = co_await read;
    }
    catch (const std::runtime_error& error)
    {
        Log::Warning("{} is heard no further: {}", _file.path.string(), error.what());
    }
    const auto& [reader, part] = next;
    _reader = reader;
    _isReading = false;
    if (_jump) // it goes on elsewhere by now
        co_return;
    if (jump)
        _begins = *jump;
    _isAtEnd = !part;
    if (!part)
        co_return;
    const ALuint number = part->GetNumber();
    alSourceQueueBuffers(_number, 1, &number);
    _parts.push_back(part);
    PlayOn();
}

// Also after a frame that took longer than all that was ready.
void LongSource::PlayOn()
{
    if (_parts.empty() || !IsStopped())
        return;
    // What had to be read first is as far as if it had begun at once, so that it keeps step with others.
    if (const auto late = std::exchange(_late, {}))
        SetOffset(std::min(*late, _parts.front()->GetSeconds() / 2));
    alSourcePlay(_number);
}

float LongSource::GetTime() const
{
    return std::fmod(_jump.value_or(_begins) + (_parts.empty() ? _late.value_or(0) : GetOffset()), _file.seconds);
}

void LongSource::SetTime(float seconds)
{
    alSourceStop(_number);
    alSourcei(_number, AL_BUFFER, 0);
    _parts.clear();
    _jump = std::fmod(seconds, _file.seconds);
    _late = 0;
    _isAtEnd = false;
}
