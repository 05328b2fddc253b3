#include "game/hud/journey/NotebookUIButton.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Actors.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/world/delivery/CattleYardService.hpp"

void NotebookUIButton::Describe(Fields<NotebookUIButton>& fields)
{
    fields.Add<&NotebookUIButton::_button>("button");
    fields.Add<&NotebookUIButton::_face>("face");
    fields.Add<&NotebookUIButton::_new>("new");
}

void NotebookUIButton::Awake()
{
    _button->tapped.AddListener<&NotebookUIButton::Open>(this);
    _crafters->newInNotebookChanged.AddListener<&NotebookUIButton::NoteChange>(this);
    ListenTo<CattleCollectedEvent, BuildingUpgradedEvent, NewUnseenBuildingUpgradeEvent, PopupHideEvent>(
        *_events, *this, &NotebookUIButton::NoteChange);
    _events->AddListener<&NotebookUIButton::OnFeatureShown>(this);
}

void NotebookUIButton::Refresh()
{
    _new->SetActive(_crafters->IsAnyNewInNotebook() || _yards->HasUnseen() ||
                    _buildings->IsThereAnyNewBuildingUpgrade());
}

void NotebookUIButton::OnFeatureShown(const FeatureShownEvent& event)
{
    if (event.feature == Feature::Notebook)
        Hop();
}

// Three times, and again after a while.
void NotebookUIButton::Hop()
{
    _hops = _tweens->Play(
        *this, Sequence().Pause(SecondsBetweenHops).Append(PunchScale(*_face, Vector2(0.25f), 3), 1.5f, Ease::Linear));
    _hops.Repeat(Tween::Forever);
}

void NotebookUIButton::Open()
{
    _hops.Stop();
    _face->SetLocalScale(Vector2(1));
    _events->Ask(OpenPopup(NotebookPopupPayload{}));
}
