// Makes all cheats, once, and knows which list of them the menu shows: the one on top, after a group was opened.
#pragma once

#include "engine/base/Scope.hpp"
#include "engine/base/Signal.hpp"
#include "engine/scene/Ref.hpp"
#include "game/debug/Cheat.hpp"

#include <optional>

class GameObject;
class Templates;

class CheatController : public Owner
{
public:
    void Initialize();
    void Tick();

    Signal<> cheatsChanged;
    const Cheats& GetShown() const { return _stack.back(); }
    void ShowGroup(const IGroupCheat& group);
    void GoBack();

    // Does what a tester would with the cheat of that text, and says what it shows afterwards, if anything. Throws
    // std::invalid_argument if there is none, or if it will not take the value.
    std::string Call(std::string_view text, const std::optional<std::string>& value) const;

private:
    Needed<const Scope> _scope;
    Needed<Templates> _templates;
    std::vector<Cheats> _stack;
    Ref<GameObject> _menu;
};
