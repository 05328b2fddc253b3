#include "engine/audio/Audio.hpp"

#include "engine/audio/LongSource.hpp"
#include "engine/audio/SoundReader.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"
#include "engine/render/WorldView.hpp"

namespace
{
constexpr float LongestKept = 4;      // seconds
constexpr float TooLate = 0.3f;       // for a short sound whose file had to be read first
constexpr int MostAlike = 4;          // of one sound at once: a herd is not a single loud cow
constexpr float GoneFade = 0.05f;     // seconds, of the oldest of them
constexpr float AsOne = 0.03f;        // seconds apart that nobody hears
constexpr float OwnerGoneFade = 0.3f; // seconds
constexpr float WellHeard = 0.4f;     // as a part of the way from the middle of the screen to its side
constexpr float OutOfEarshot = 2.2f;  // likewise
constexpr float Hushed = 0.3f;        // of the music's volume
constexpr float HushTime = 0.12f, HushEndTime = 1.5f;
constexpr float StrongestSide = 0.45f; // on a phone, the loudspeakers are a hand apart
} // namespace

void Audio::Initialize()
{
    if (_open)
        Open().IgnoreErrors();
}

Promise<> Audio::Open()
{
    _isSilent = false;
    const auto opened = _worker->Run(*this, _open);
    _device = co_await opened;
    _isSilent = !_device;
    if (_isSilent)
        _voices.clear();
    BeginWaiting();
}

void Audio::OnApplication(ApplicationNotice notice)
{
    if (_device && (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Resume))
        _device->SetPaused(notice == ApplicationNotice::Pause);
}

// --- asking for sounds

Voice Audio::Play(const std::string& sound, const VoiceSettings& settings)
{
    return Add(PickTake(sound), settings, {});
}

std::string Audio::PickTake(const std::string& sound)
{
    Takes& takes = _takes[sound];
    if (takes.count == 0)
        do
            ++takes.count;
        while (HasFile(GetFile(sound + "~" + std::to_string(takes.count + 1))));
    takes.last = takes.last % takes.count + 1;
    return GetFile(takes.last == 1 ? sound : sound + "~" + std::to_string(takes.last));
}

void Audio::Play(const std::string& sound, std::optional<Vector2> at, float volume, float pitch)
{
    Play(sound, {.at = at, .volume = volume, .pitch = pitch});
}

Voice Audio::Loop(const Owner& owner, const std::string& sound, VoiceSettings settings)
{
    settings.loops = true;
    return PlayFile(owner, GetFile(sound), settings);
}

Voice Audio::PlayFile(const Owner& owner, const std::string& file, const VoiceSettings& settings)
{
    return Add(file, settings, owner.GetLife());
}

Voice Audio::Add(const std::string& file, const VoiceSettings& settings, std::optional<LifeRef> owner)
{
    Voice voice;
    if (_isSilent || (!owner && GetCarried(settings.at) == 0))
        return voice;
    const auto state = std::make_shared<State>();
    state->file = file;
    state->alike = file.substr(0, file.find_first_of("~."));
    state->settings = settings;
    state->owner = std::move(owner);
    state->volume.To(0, 0);
    state->volume.To(settings.volume, settings.fadeIn);
    _voices.push_back(state);
    Begin(*state);
    voice._state = state;
    return voice;
}

// --- from the file to the loudspeaker

Promise<> Audio::Read(std::string name, File& file)
{
    try
    {
        const auto read = _worker->Run(*this, [device = _device, path = _content / name] {
            SoundReader reader(path);
            const bool isShort = reader.GetSeconds() <= LongestKept;
            return File{.seconds = reader.GetSeconds(),
                        .buffer = isShort ? std::make_shared<SoundBuffer>(device, reader.ReadAll()) : nullptr};
        });
        file = co_await read;
        BeginWaiting();
    }
    catch (const std::exception& error)
    {
        Log::Warning("{} is not heard: {}", name, error.what());
        file.isBroken = true;
    }
}

void Audio::BeginWaiting()
{
    for (const auto& voice : _voices)
        if (!voice->source)
            Begin(*voice);
}

void Audio::Begin(State& voice)
{
    File& file = _files[voice.file];
    if (file.isBroken || (file.seconds > 0 && !voice.owner && GivesWay(voice)))
    {
        voice.isStopping = true;
        return voice.volume.To(0, 0);
    }
    if (file.seconds == 0)
    {
        if (_device && !std::exchange(file.isAskedFor, true))
            Read(voice.file, file).IgnoreErrors();
        return;
    }
    // What was to be in step with something else has to catch up with it.
    const float from = voice.settings.from > 0 ? voice.settings.from + voice.age : 0;
    voice.age = 0;
    voice.source = MakeSource(voice, file);
    voice.source->SetPitch(voice.settings.pitch);
    if (from > 0)
        voice.source->SetTime(from);
    Apply(voice);
    voice.source->Start();
}

std::unique_ptr<SoundSource> Audio::MakeSource(const State& voice, const File& file) const
{
    if (file.buffer)
        return std::make_unique<ShortSource>(file.buffer, voice.settings.loops);
    return std::make_unique<LongSource>(
        _device, LongSource::File{_content / voice.file, file.seconds, voice.settings.loops}, *_worker);
}

// Of two that begin as one, the louder is heard; and of too many, the oldest goes: what he does is heard at once.
bool Audio::GivesWay(const State& voice)
{
    int alike = 0;
    State* oldest = nullptr;
    for (const auto& other : _voices)
    {
        if (!other->source || other->alike != voice.alike || other->isStopping)
            continue;
        ++alike;
        if (!oldest || other->age > oldest->age)
            oldest = other.get();
        if (other->age > AsOne)
            continue;
        if (GetCarried(voice.settings.at) * voice.volume.Get() > GetCarried(other->settings.at) * other->volume.Get())
        {
            other->settings.at = voice.settings.at;
            other->volume = voice.volume;
        }
        return true;
    }
    if (alike >= MostAlike)
    {
        oldest->volume.To(0, GoneFade);
        oldest->isStopping = true;
    }
    return false;
}

// --- each frame

void Audio::Tick()
{
    const float passed = _clocks->GetDelta(Clock::Frame);
    for (Track& track : _tracks)
        track.volume.Step(passed);
    if (_hushedFor > 0 && (_hushedFor -= passed) <= 0)
        SetVolume(AudioTrack::Music, 1, HushEndTime);
    std::erase_if(_voices, [&](const auto& voice) { return !Step(*voice, passed); });
}

// False once it is over.
bool Audio::Step(State& voice, float seconds)
{
    voice.age += seconds;
    voice.volume.Step(seconds);
    if (voice.owner && voice.owner->expired() && !std::exchange(voice.isStopping, true))
        voice.volume.To(0, OwnerGoneFade);
    if (voice.isStopping && voice.volume.IsOver())
        return false;
    if (voice.settings.loops && GetCarried(voice.settings.at) == 0)
        Rest(voice);
    else if (!voice.source)
        Begin(voice);
    if (!voice.source)
        return voice.owner || voice.age < TooLate;
    Apply(voice);
    voice.source->Update(seconds);
    return !voice.source->IsOver();
}

// Costs nothing while nobody hears it. Once it is near again, it is as far as if it had gone on.
void Audio::Rest(State& voice)
{
    if (!voice.source)
        return;
    voice.settings.from = voice.source->GetTime();
    voice.age = 0;
    voice.source.reset();
}

void Audio::Apply(State& voice) const
{
    const Track& track = _tracks[static_cast<std::size_t>(voice.settings.track)];
    voice.source->SetVolume(track.isMuted ? 0
                                          : track.volume.Get() * voice.volume.Get() * GetCarried(voice.settings.at));
    if (!voice.settings.at)
        return;
    const Rect& shown = _view->GetShown();
    const float side = (voice.settings.at->x - shown.GetCentre().x) / (shown.GetWidth() / 2);
    voice.source->SetSide(std::clamp(side, -1.0f, 1.0f) * StrongestSide);
}

// How much of it reaches the player from its place: 1 for all.
float Audio::GetCarried(const std::optional<Vector2>& place) const
{
    if (!place)
        return 1;
    const Rect& shown = _view->GetShown();
    const float way = glm::length(*place - shown.GetCentre()) / (shown.GetWidth() / 2);
    const float part = std::clamp((OutOfEarshot - way) / (OutOfEarshot - WellHeard), 0.0f, 1.0f);
    return part * part;
}

std::vector<std::string> Audio::GetNames() const
{
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(_content / "sounds", error))
        if (const std::string name = file.path().stem().string(); name.find('~') == name.npos)
            names.push_back(name);
    std::sort(names.begin(), names.end());
    return names;
}

void Audio::HushMusic(float seconds)
{
    _hushedFor = std::max(_hushedFor, seconds);
    SetVolume(AudioTrack::Music, Hushed, HushTime);
}

void Audio::SetMuted(AudioTrack track, bool isMuted)
{
    _tracks[static_cast<std::size_t>(track)].isMuted = isMuted;
}

void Audio::SetVolume(AudioTrack track, float volume, float seconds)
{
    _tracks[static_cast<std::size_t>(track)].volume.To(volume, seconds);
}
