// "The lantern went out."
#pragma once

#include "game/contracts/ResourcePopups.hpp"
#include "game/core/popups/BasePopup.hpp"

class AdventureService;
class CommandController;

class LevelTimerFinishedPopup : public Popup<LevelTimerFinishedPopupPayload>
{
protected:
    void OnHide() override;

private:
    Needed<CommandController> _commands;
    Needed<AdventureService> _adventure;
};
