#include "game/meta/journey/HintTutorialService.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Rounding.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Journey.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/meta/journey/HintTutorialSettings.hpp"
#include "game/playerdata/record/TasksData.hpp"

void HintTutorialSettings::Describe(Fields<HintTutorialSettings>& fields)
{
    fields.Add<&HintTutorialSettings::deliverCattleTarget>("deliverCattleTarget", AtLeast(1));
}

void HintTutorialService::Construct()
{
    _settings = &_assets->Get<HintTutorialSettings>();
}

// The game may have ended between the last delivery and the step that it completed.
void HintTutorialService::Initialize()
{
    if (NameOf(GetCurrentStep()).empty())
        _hints->currentHintTutorialStep = HintTutorialStep::CatchFirstCattle;
    // Whoever has missions needs no first steps.
    if (const PlayerTasksData& tasks = *_journey;
        !tasks.completedJourneyMissions.empty() || !tasks.currentJourneyMissionId.value_or("").empty())
        _hints->currentHintTutorialStep = HintTutorialStep::Complete;
    if (IsTutorialCompleted())
        return;
    _events->AddListener<&HintTutorialService::OnCaught>(this);
    _events->AddListener<&HintTutorialService::OnCollected>(this);
    if (GetCurrentStep() == HintTutorialStep::CatchMoreCattle && HasDeliveredAll())
        AdvanceNextFrame();
}

HintTutorialStep HintTutorialService::GetCurrentStep() const
{
    return _hints->currentHintTutorialStep;
}

bool HintTutorialService::HasDeliveredAll() const
{
    return _hints->deliveredCattleCount >= _settings->deliverCattleTarget;
}

std::string HintTutorialService::GetCurrentStepText() const
{
    if (GetCurrentStep() == HintTutorialStep::CatchFirstCattle)
        return std::string(_texts->Get("TUTORIAL_CATCH_TURKEYS"));
    if (GetCurrentStep() != HintTutorialStep::CatchMoreCattle)
        return {};
    return _texts->Format("TUTORIAL_CATCH_MORE_CATTLE", {std::to_string(GetCattleLeftToDeliver())});
}

int HintTutorialService::GetCattleLeftToDeliver() const
{
    return std::max(_settings->deliverCattleTarget - _hints->deliveredCattleCount, 0);
}

void HintTutorialService::OnCaught(const CaughtCattleEvent&)
{
    if (GetCurrentStep() == HintTutorialStep::CatchFirstCattle)
        AdvanceNextFrame();
}

void HintTutorialService::OnCollected(const CattleCollectedEvent& event)
{
    int& delivered = _hints->deliveredCattleCount;
    delivered = SaturateToInt(std::int64_t(delivered) + event.amount);
    if (GetCurrentStep() != HintTutorialStep::CatchMoreCattle)
        return;
    if (HasDeliveredAll())
        AdvanceNextFrame();
    else
        _events->Raise(HintTutorialStepProgressUpdatedEvent());
}

// All who hear of the same catch still see the old step. Several kinds of animals at once are one advance.
void HintTutorialService::AdvanceNextFrame()
{
    if (!_advance.IsPending())
        _advance = _calls->In(*this, Clock::Frame, 0, [this] { Advance(); });
}

// Past all that is done already. Each step that is left behind says so: somebody may wait for it.
void HintTutorialService::Advance()
{
    do
    {
        const HintTutorialStep done = GetCurrentStep();
        const int index = GetTutorialStepOrderIndex(done);
        _events->Raise(HintTutorialStepCompletedEvent{done, index});
        _hints->currentHintTutorialStep = HintTutorialStepsOrdered[index + 1];
    } while (GetCurrentStep() == HintTutorialStep::CatchMoreCattle && HasDeliveredAll());
    if (IsTutorialCompleted())
    {
        _events->RemoveListener<&HintTutorialService::OnCaught>(this);
        _events->RemoveListener<&HintTutorialService::OnCollected>(this);
    }
    _events->Raise(HintTutorialCurrentStepChangedEvent{GetCurrentStep()});
}
