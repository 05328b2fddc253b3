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
public:
    static void Enter(ComponentTypes& types);
    void Construct(Audio& audio) { _audio = &audio; }

protected:
    void Awake() override;

private:
    void ShowSound(GameObject& cell, int number);

    Audio* _audio = nullptr;
    std::vector<std::string> _names;
};

class SoundCell : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(Audio& audio) { _audio = &audio; }

protected:
    void Awake() override;

private:
    void Play();

    Audio* _audio = nullptr;
};

// The DropDown beside it says which music plays. Its first option is silence.
class MusicChooser : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(Music& music) { _music = &music; }

protected:
    void Awake() override;

private:
    void Choose(int option);

    Music* _music = nullptr;
    Hold _played;
};

// Plays and stops a video by two buttons.
class VideoControls : public Component
{
public:
    static void Describe(Fields<VideoControls>& fields);
    static void Enter(ComponentTypes& types);

protected:
    void Start() override;

private:
    Ref<VideoPlayer> _player;
    Ref<Button> _play, _stop;
};
