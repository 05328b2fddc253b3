#include "engine/base/Reasons.hpp"

std::uint64_t ReasonList::Enter(std::string why)
{
    _held.push_back({++_given, std::move(why)});
    return _given;
}

Hold ReasonList::Keep(std::uint64_t number, std::function<void()> forget)
{
    return Hold([this, number, forget = std::move(forget), life = GetLife()] {
        if (life.expired()) // a hold may outlive the state
            return;
        std::erase_if(_held, [number](const Reason& reason) { return reason.number == number; });
        if (forget)
            forget();
        changed.Notify();
    });
}

std::vector<std::string> ReasonList::GetAll() const
{
    std::vector<std::string> all;
    for (const Reason& reason : _held)
        all.push_back(reason.why);
    return all;
}
