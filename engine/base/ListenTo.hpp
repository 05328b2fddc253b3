// For who only needs to know that something happened, whichever of them it was:
//
//     ListenTo<CoinsChangedEvent, LevelUpEvent>(*_events, *this, &ShopCell::Refresh);      // void Refresh()
//
// It listens as long as the listener lives: say it once.
#pragma once

#include "engine/base/EventManager.hpp"

template <class... Events, class Listener, class Base>
void ListenTo(EventManager& events, Listener& listener, void (Base::*method)())
{
    (events.Listen<Events>(listener, [&listener, method](const Events&) { (listener.*method)(); }), ...);
}
