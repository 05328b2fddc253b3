#include "engine/base/EventManager.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Scope.hpp"

bool EventManager::Hand(std::type_index type, const void* request) const
{
    if (const auto found = _takers.find(type); found != _takers.end())
    {
        const auto& takers = found->second;
        const auto taker =
            std::find_if(takers.rbegin(), takers.rend(), [](const Taker& each) { return !each.life.expired(); });
        if (taker != takers.rend())
        {
            const auto call = taker->call; // others may come meanwhile
            return Guarded([&] { call(request); });
        }
    }
    Log::Warning("Nobody took the request {}.", ClassName(type));
    return false;
}
