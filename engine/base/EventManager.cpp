/*
 * Finds who does a request, searching its takers from the back for the latest whose owner still
 * lives, and hands it over. Without one, Hand warns and returns false; raising something that has
 * a taker only warns.
 */
#include "engine/base/EventManager.hpp"

#include "engine/base/LogOnce.hpp"
#include "engine/base/Scope.hpp"

const EventManager::Taker* EventManager::FindTaker(std::type_index type) const
{
    const auto found = _takers.find(type);
    if (found == _takers.end())
        return nullptr;
    const auto& takers = found->second;
    const auto taker =
        std::find_if(takers.rbegin(), takers.rend(), [](const Taker& each) { return !each.life.expired(); });
    return taker == takers.rend() ? nullptr : &*taker;
}

bool EventManager::Hand(std::type_index type, const void* request) const
{
    if (const Taker* const taker = FindTaker(type))
    {
        // Copied, because a request taken up during the call may move or erase the entries of this
        // vector.
        const auto call = taker->call; // others may come meanwhile
        return Guarded([&] { call(request); }, &call.target_type());
    }
    Log::WarningOnce("Nobody took the request {}.", ClassName(type));
    return false;
}

void EventManager::CheckIsNoRequest(std::type_index type) const
{
    if (FindTaker(type))
        Log::WarningOnce("{} asks for something, and was only raised: nobody does it. Use Ask.", ClassName(type));
}
