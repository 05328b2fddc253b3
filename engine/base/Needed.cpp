#include "engine/base/Needed.hpp"

#include <algorithm>
#include <stdexcept>
#include <string>

constinit thread_local Needs* Needs::_current = nullptr;

NeededThing::NeededThing(const Kind& kind)
{
    if (Needs::_current)
        Needs::_current->_needs.push_back({reinterpret_cast<std::uintptr_t>(this), &kind});
}

void Needs::Hand(void* object, std::string_view name, Source source) const
{
    for (const Need& need : _needs)
    {
        void* const thing = source(*need.kind);
        if (!thing)
            throw std::logic_error(std::string(name) + " needs " + std::string(need.kind->name) +
                                   ", which is bound nowhere. Bind it in this scope or one above.");
        reinterpret_cast<NeededThing*>(reinterpret_cast<std::uintptr_t>(object) + need.place)->_thing = thing;
    }
}

bool Needs::Include(FunctionRef<bool(const Kind&)> test) const
{
    return std::ranges::any_of(_needs, [&](const Need& need) { return test(*need.kind); });
}
