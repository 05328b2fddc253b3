// The intro of a new player: a tip on how to move, then a short film, which a tap and the button that it brings up
// skip. Then the first level opens.
#pragma once

#include "engine/scene/Component.hpp"

class Animator;
class Button;
class Config;
class EventManager;
class GameLoader;
class Tweens;

// The tip was read.
struct IntroTipFinishedEvent
{
};
struct IntroVideoFinishedEvent
{
    bool videoSkipped;
};

class IntroController : public Component
{
public:
    static void Describe(Fields<IntroController>& fields);

protected:
    void Start() override;

private:
    void Fade(Ref<GameObject> layer, float alpha);
    void PlayFilm();
    void ShowSkip();
    void ShowTitle();
    void Skip() { End(true); }
    void Finish() { End(false); }
    void End(bool isSkipped);

    Needed<const Config> _config;
    Needed<EventManager> _events;
    Needed<GameLoader> _loader;
    Needed<Tweens> _tweens;

    Ref<Animator> _film;
    Ref<Button> _picture; // all of the screen
    Ref<GameObject> _tip, _sprintTip;
    Ref<Button> _tipButton;
    Ref<Button> _skip;
    Ref<GameObject> _title;
    bool _hasEnded = false;
};
