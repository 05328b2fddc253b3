// Opens the notebook. It hops until it was opened once, and wears a star while there is something new in it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Popups.hpp"

class BuildingsService;
class Button;
class CattleYardService;
class CraftersService;

class NotebookUIButton : public Refreshing<>
{
public:
    static void Describe(Fields<NotebookUIButton>& fields);

protected:
    void Awake() override;
    void Refresh() override;

private:
    static constexpr float SecondsBetweenHops = 15;

    void OnFeatureShown(const FeatureShownEvent& event);
    void Hop();
    void Open();

    Needed<CraftersService> _crafters;
    Needed<CattleYardService> _yards;
    Needed<BuildingsService> _buildings;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<Button> _button;
    Ref<GameObject> _face, _new;
    Tween _hops;
};
