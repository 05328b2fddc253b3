// What people say, and when: something happens in the game, and as soon as the player has an ear for it, somebody
// speaks. Each dialog is heard once. The record keeps those that still wait; their gifts are paid when they are over.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <string_view>
#include <vector>

class Config;
class IPlayerAttention;
class RewardService;
struct CharacterRow;
struct DialogLineRow;
struct DialogRow;
struct GameActionTriggeredEvent;
struct ProgressionData;
template <class Record>
class Fields;

struct DialogPopupPayload
{
    static constexpr PopupId popupId = PopupId::Dialog;
    std::string dialogId;

    static void Describe(Fields<DialogPopupPayload>& fields);
};

struct DialogLineData
{
    const DialogLineRow& line;
    const CharacterRow& character;
};

class DialogService : public Owner
{
public:
    void Construct();
    void Initialize();

    // Also one that was heard before. False if there is none of that name.
    bool OpenDialogWhenPossible(std::string_view dialogId);

    // In their order, without those that nobody says.
    std::vector<DialogLineData> GetLines(std::string_view dialogId) const;
    // It is over: it counts as heard and its gifts are paid, in one change. Counts once.
    void Finish(const std::string& dialogId, bool wasSkipped);

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OpenSoon(const DialogRow& dialog);
    Promise<> OpenWaiting();
    // False if the popup did not come.
    Promise<bool> Open(std::string dialogId);

    Needed<const Config> _config;
    Needed<ProgressionData> _record;
    Needed<IPlayerAttention> _attention;
    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
    bool _isOpening = false; // those that wait, one after another
};
