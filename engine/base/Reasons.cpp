#include "engine/base/Reasons.hpp"

Reasons::Token Reasons::Hold(std::string why)
{
    Token token;
    token._reasons = this;
    token._number = ++_given;
    token._life = GetLife();
    _held.push_back({token._number, std::move(why)});
    if (_held.size() == 1)
        changed.Notify(true);
    return token;
}

void Reasons::Token::Release()
{
    Reasons* const reasons = std::exchange(_reasons, nullptr);
    if (!reasons || _life.expired())
        return;
    std::erase_if(reasons->_held, [this](const Reason& reason) { return reason.number == _number; });
    if (reasons->_held.empty())
        reasons->changed.Notify(false);
}

std::vector<std::string> Reasons::GetAll() const
{
    std::vector<std::string> all;
    for (const Reason& reason : _held)
        all.push_back(reason.why);
    return all;
}
