#include "engine/video/VideoPlayer.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"
#include "engine/render/Picture.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/video/VideoReader.hpp"
#include "engine/video/Videos.hpp"

void VideoPlayer::Describe(Fields<VideoPlayer>& fields)
{
    fields.Add<&VideoPlayer::_video>("video");
    fields.Add<&VideoPlayer::_loops>("loops");
    fields.Add<&VideoPlayer::_volume>("volume", AtLeast(0), AtMost(1));
}

void VideoPlayer::Awake()
{
    _image = &GetObject().Get<UiImage>();
    _image->SetEnabled(false);
}

void VideoPlayer::OnEnable()
{
    if (!_video.name.empty())
        PlayOwn();
}

void VideoPlayer::PlayOwn()
{
    Play(_video.name).Catch(*this, [this](const std::exception_ptr& error) {
        Log::Warning("The video \"{}\" is not shown: {}", _video.name, ErrorText(error));
    });
}

Promise<> VideoPlayer::Play(std::string video)
{
    Stop();
    const int asked = _asked;
    const auto opened =
        _worker->Run(*this, [path = _videos->GetPath(video)] { return std::make_shared<VideoReader>(path); });
    const std::shared_ptr<VideoReader> reader = co_await opened;
    if (asked != _asked)
        co_return;
    _reader = reader;
    _picture = std::make_unique<Picture>(static_cast<int>(reader->GetSize().x), static_cast<int>(reader->GetSize().y));
    if (reader->HasSound())
        _voice = _audio->PlayFile(*this, Videos::GetFile(video), {.volume = _volume});
}

void VideoPlayer::Stop()
{
    ++_asked;
    _voice.Stop();
    _reader.reset();
    _image->SetEnabled(false);
    _image->SetPicture(nullptr);
    _picture.reset();
    _time = 0;
    _isReading = false;
}

void VideoPlayer::Update()
{
    if (!_reader)
        return;
    // The clock goes on alone where there is no sound, or no more of it.
    _time = _voice.IsPlaying() ? _voice.GetTime() : _time + _clocks->GetDelta(Clock::Frame);
    if (!_isReading)
        ShowPicture(_reader).IgnoreErrors();
    if (_time < _reader->GetSeconds())
        return;
    _reader.reset();
    if (_loops)
        PlayOwn();
    ended.Notify();
}

Promise<> VideoPlayer::ShowPicture(std::shared_ptr<VideoReader> reader)
{
    _isReading = true;
    const auto read = _worker->Run(*this, [reader, time = _time] { return reader->ReadAt(time); });
    const std::shared_ptr<Bitmap> pixels = co_await read;
    if (reader != _reader)
        co_return;
    _isReading = false;
    if (!pixels)
        co_return;
    _picture->SetPixels(std::move(*pixels));
    _image->SetPicture(_picture.get());
    _image->SetEnabled(true);
}

float VideoPlayer::GetSeconds() const
{
    return _reader ? _reader->GetSeconds() : 0;
}

Vector2 VideoPlayer::GetNativeSize() const
{
    return _reader ? _reader->GetSize() : Vector2(0);
}

void VideoPlayer::SetVolume(float volume, float seconds)
{
    _volume = volume;
    _voice.SetVolume(volume, seconds);
}
