// Saddlebag and trunk. With a single finger only, so that nothing is carried in two ways.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/popups/BasePopup.hpp"

class InventoryPopup : public BasePopup
{
protected:
    void OnShow() override { _oneFinger = BlockInput(*_events, InputType::MultiTouch, "the bags are open"); }
    void OnHide() override { _oneFinger.Release(); }

private:
    Needed<EventManager> _events;
    Hold _oneFinger;
};
