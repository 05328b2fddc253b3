#include "game/meta/dialogs/DialogService.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void DialogPopupPayload::Describe(Fields<DialogPopupPayload>& fields)
{
    fields.Add<&DialogPopupPayload::dialogId>("dialogId");
}

// It listens from the start on: the first game actions are told while the other services begin.
void DialogService::Construct()
{
    _events->AddListener<&DialogService::OnGameAction>(this);
}

void DialogService::Initialize()
{
    std::erase_if(_record->dialogsWaiting, [this](const std::string& id) { return !_config->dialogs.Find(id); });
    OpenWaiting().IgnoreErrors();
}

void DialogService::OnGameAction(const GameActionTriggeredEvent& event)
{
    for (const DialogRow& dialog : _config->dialogs)
        if (dialog.triggerGameActionId == event.gameActionId && !Contains(_record->dialogsSeen, dialog.id))
            OpenSoon(dialog);
}

bool DialogService::OpenDialogWhenPossible(std::string_view dialogId)
{
    const DialogRow* const dialog = _config->dialogs.Find(dialogId);
    if (dialog)
        OpenSoon(*dialog);
    return dialog != nullptr;
}

void DialogService::OpenSoon(const DialogRow& dialog)
{
    if (AddOnce(_record->dialogsWaiting, dialog.id))
        OpenWaiting().IgnoreErrors();
}

std::vector<DialogLineData> DialogService::GetLines(std::string_view dialogId) const
{
    std::vector<DialogLineData> lines;
    if (const DialogRow* const dialog = _config->dialogs.Find(dialogId))
        for (const std::string& id : dialog->dialogLinesIds)
            if (const DialogLineRow* const line = _config->dialogLines.Find(id))
                if (const CharacterRow* const character = _config->characters.Find(line->characterId))
                    lines.push_back({*line, *character});
    return lines;
}

// One that was closed by force, with its level or the game, still waits afterwards and comes again. One that cannot be
// shown is over: whoever was to give something gives it without a word.
Promise<> DialogService::OpenWaiting()
{
    if (std::exchange(_isOpening, true))
        co_return;
    while (!_record->dialogsWaiting.empty())
    {
        const std::string id = _record->dialogsWaiting.front();
        const Promise<> turn = _attention->GetTurn(Attention::Dialog, _config->dialogs.Find(id)->triggerTime);
        co_await turn;
        if (!Contains(_record->dialogsWaiting, id))
            continue;
        const Promise<bool> opened = Open(id);
        if (!co_await opened)
            Finish(id, false);
    }
    _isOpening = false;
}

Promise<bool> DialogService::Open(std::string dialogId)
{
    if (GetLines(dialogId).empty())
    {
        Log::Warning("Nobody says anything in the dialog {}. It is passed by.", dialogId);
        co_return false;
    }
    const RequestPopupEvent request = OpenPopup(DialogPopupPayload{dialogId});
    _events->Ask(request);
    const auto ended = OutcomeOf(*this, request.hidden);
    const Outcome<> heard = co_await ended;
    co_return heard.IsSuccessful();
}

void DialogService::Finish(const std::string& dialogId, bool wasSkipped)
{
    if (std::erase(_record->dialogsWaiting, dialogId) == 0)
        return;
    _events->Together([&] {
        AddOnce(_record->dialogsSeen, dialogId);
        if (const DialogRow* const dialog = _config->dialogs.Find(dialogId))
            _rewards->Give({dialog->currencyRewards, dialog->itemRewards, {}},
                           {RewardChangeReason::DialogReward, dialogId});
        _events->Raise(DialogFinishedEvent{dialogId, wasSkipped});
    });
}
