#include "game/hud/journey/DailyTasksButton.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"

void DailyTasksButton::Describe(Fields<DailyTasksButton>& fields)
{
    fields.Add<&DailyTasksButton::_button>("button");
    fields.Add<&DailyTasksButton::_ready>("ready");
    fields.Add<&DailyTasksButton::_new>("new");
}

void DailyTasksButton::Awake()
{
    _button->tapped.AddListener<&DailyTasksButton::Open>(this);
    ListenTo<FeatureShownEvent, DailyTaskCompletedEvent, NewDailyTasksReadyEvent, PopupHiddenEvent>(
        *_events, *this, &DailyTasksButton::Refresh);
}

void DailyTasksButton::Open()
{
    _events->Ask(OpenPopup(DailyTasksPopupPayload{}));
}

// Never both marks at once: what can be claimed comes first.
void DailyTasksButton::Refresh()
{
    const bool isReady = _tasks->IsAnyTaskReadyToClaim() || _tasks->IsAnyRoadRewardReadyToClaim();
    _ready->SetActive(isReady);
    _new->SetActive(!isReady && _tasks->AreCurrentTasksNewForThePlayer());
}
