#include "engine/base/Reasons.hpp"

Hold Reasons::Add(std::string why)
{
    const std::uint64_t number = ++_given;
    _held.push_back({number, std::move(why)});
    if (_held.size() == 1)
        changed.Notify(true);
    return Hold([this, number, life = GetLife()] {
        if (!life.expired()) // a hold may outlive the state
            Remove(number);
    });
}

void Reasons::Remove(std::uint64_t number)
{
    std::erase_if(_held, [number](const Reason& reason) { return reason.number == number; });
    if (_held.empty())
        changed.Notify(false);
}

std::vector<std::string> Reasons::GetAll() const
{
    std::vector<std::string> all;
    for (const Reason& reason : _held)
        all.push_back(reason.why);
    return all;
}
