#include "samples/MediaPages.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/Fields.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/video/VideoPlayer.hpp"

void SoundBoard::Awake()
{
    _names = _audio->GetNames();
    auto& list = GetObject().Get<CellList>();
    list.cellShown.AddListener<&SoundBoard::ShowSound>(this);
    list.SetCount(static_cast<int>(_names.size()));
}

void SoundBoard::ShowSound(GameObject& cell, int number)
{
    cell.SetName(_names[static_cast<std::size_t>(number)]);
    cell.FindInChildren<UiText>()->SetText(cell.GetName());
}

void SoundCell::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&SoundCell::Play>(this);
}

void SoundCell::Play()
{
    _audio->Play(GetObject().GetName());
}

void MusicChooser::Awake()
{
    GetObject().Get<DropDown>().chosen.AddListener<&MusicChooser::Choose>(this);
}

void MusicChooser::Choose(int option)
{
    _played =
        option ? _music->Play(GetObject().Get<DropDown>().GetOptions()[static_cast<std::size_t>(option)]) : Hold();
}

void VideoControls::Describe(Fields<VideoControls>& fields)
{
    fields.Add<&VideoControls::_player>("player");
    fields.Add<&VideoControls::_play>("play");
    fields.Add<&VideoControls::_stop>("stop");
}

void VideoControls::Start()
{
    _play->tapped.Listen(*this, [this] { _player->Play("ride").IgnoreErrors(); });
    _stop->tapped.Listen(*this, [this] { _player->Stop(); });
}
