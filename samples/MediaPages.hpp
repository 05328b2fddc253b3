// What the pages on sounds and on videos do.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/scene/Component.hpp"

class Audio;
class Button;
class Music;
class VideoPlayer;

// Fills the CellList beside it with all sounds of the game. A tap plays one.
class SoundBoard : public Component
{
protected:
    void Awake() override;

private:
    void ShowSound(GameObject& cell, int number);

    Needed<Audio> _audio;
    std::vector<std::string> _names;
};

class SoundCell : public Component
{
protected:
    void Awake() override;

private:
    void Play();

    Needed<Audio> _audio;
};

// The DropDown beside it says which music plays. Its first option is silence.
class MusicChooser : public Component
{
protected:
    void Awake() override;

private:
    void Choose(int option);

    Needed<Music> _music;
    Hold _played;
};

// Plays and stops a video by two buttons.
class VideoControls : public Component
{
public:
    static void Describe(Fields<VideoControls>& fields);

protected:
    void Start() override;

private:
    Ref<VideoPlayer> _player;
    Ref<Button> _play, _stop;
};
