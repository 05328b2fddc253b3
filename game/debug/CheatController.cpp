#include "game/debug/CheatController.hpp"

#include "engine/scene/Templates.hpp"
#include "game/debug/CheatCall.hpp"
#include "game/debug/catalogue/Catalogue.hpp"

namespace
{
// What a text says before the value that it shows: "TimeScale: 5".
std::string_view WithoutValue(std::string_view text)
{
    return text.substr(0, text.find(": "));
}

ICheat* FindIn(const Cheats& cheats, std::string_view text)
{
    for (const auto& cheat : cheats)
    {
        const auto* const group = dynamic_cast<const IGroupCheat*>(cheat.get());
        if (ICheat* const found = group ? FindIn(group->GetCheats(), text) : nullptr)
            return found;
        const std::string its = cheat->GetText();
        if (!group && (its == text || WithoutValue(its) == text))
            return cheat.get();
    }
    return nullptr;
}
} // namespace

void CheatController::Initialize()
{
    _stack = {MakeCatalogue(*_scope)};
}

// It stands in the level that is open, and goes with it.
void CheatController::Tick()
{
    if (!_menu)
        _menu = &_templates->Create("cheat-menu", nullptr, {}, _scope);
}

void CheatController::ShowGroup(const IGroupCheat& group)
{
    Cheats cheats = group.GetCheats();
    cheats.push_back(std::make_shared<BackButtonCheat>());
    _stack.push_back(std::move(cheats));
    cheatsChanged.Notify();
}

void CheatController::GoBack()
{
    if (_stack.size() == 1)
        return;
    _stack.pop_back();
    cheatsChanged.Notify();
}

std::string CheatController::Call(std::string_view text, const std::optional<std::string>& value) const
{
    ICheat* const cheat = FindIn(_stack.front(), text);
    if (!cheat)
        throw std::invalid_argument("there is no cheat \"" + std::string(text) + "\"");
    return CheatCall{*cheat, value}.Do();
}
