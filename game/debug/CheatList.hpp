// Cheats, a row each: a text, and a deed that asks for the services it needs by its arguments.
//
//     cheats.Button("Launch Test Suite", [](AdsService& adverts) { adverts.LaunchTestSuite(); });
//     cheats.Choice("Get item", [](ItemId item, ItemsService& items) { … });
//     cheats.Number("Change Health", 1, [](int points, EventManager& events) { … return true; });
//
// `drive` and tests call them by these texts: they stay as they are.
#pragma once

#include "engine/base/Scope.hpp"
#include "engine/base/Text.hpp"
#include "game/debug/CheatKinds.hpp"

#include <tuple>
#include <utility>

class CheatList
{
public:
    explicit CheatList(const Scope& game) : _game(&game) {}
    Cheats Take() { return std::move(_cheats); }

    // One that is more than a deed: a class of its own.
    template <class Cheat, class... Arguments>
    void Add(Arguments&&... arguments)
    {
        _cheats.push_back(_game->Create<Cheat>(std::forward<Arguments>(arguments)...));
    }
    void Group(std::string text, void (*fill)(CheatList&))
    {
        CheatList cheats(*_game);
        fill(cheats);
        Add<GroupCheat>(std::move(text), cheats.Take());
    }

    template <class Deed>
    void Button(std::string text, Deed deed)
    {
        Add<ButtonCheat>(std::move(text), Equip(std::function(deed)));
    }
    template <class Deed>
    void Toggle(std::string text, Deed deed)
    {
        Add<ToggleCheat>(std::move(text), EquipFor(std::function(deed)));
    }
    template <class Read>
    void Log(std::string text, Read read, bool canCopy = false)
    {
        Add<LogCheat>(std::move(text), Equip(std::function(read)), canCopy);
    }
    // Of all values of its first argument.
    template <class Deed>
    void Choice(std::string text, Deed deed)
    {
        AddChoice(std::move(text), std::function(deed));
    }
    // The deed says whether the text will do.
    template <class Deed>
    void Field(std::string text, std::string written, Deed deed, std::function<bool()> isEnabled = {})
    {
        Add<FieldButtonCheat>(std::move(text), std::move(written), EquipFor(std::function(deed)), std::move(isEnabled));
    }
    // Only whole numbers will do, and none beyond those of an int.
    template <class Deed>
    void Number(std::string text, int written, Deed deed)
    {
        const auto use = EquipFor(std::function(deed));
        Add<FieldButtonCheat>(
            std::move(text), std::to_string(written),
            [use](const std::string& text) {
                const auto number = Text::ToInteger(text);
                return number && std::in_range<int>(*number) && use(static_cast<int>(*number));
            },
            nullptr);
    }
    template <class Deed>
    void Slider(std::string text, float value, float least, float most, Deed deed)
    {
        Add<SliderCheat>(std::move(text), value, least, most, EquipFor(std::function(deed)));
    }

    const Scope& GetGame() const { return *_game; }

private:
    template <class... Services>
    std::tuple<Services&...> Find() const
    {
        return {_game->Get<std::remove_const_t<Services>>()...};
    }
    // The deed with its services, so that nothing or one value is left to say.
    template <class Result, class... Services>
    auto Equip(std::function<Result(Services&...)> deed) const
    {
        return [deed, services = Find<Services...>()] {
            return std::apply(deed, services);
        };
    }
    template <class Result, class Value, class... Services>
    auto EquipFor(std::function<Result(Value, Services&...)> deed) const
    {
        return [deed, services = Find<Services...>()](Value value) {
            return std::apply([&](Services&... each) { return deed(value, each...); }, services);
        };
    }
    template <class Result, class Enum, class... Services>
    void AddChoice(std::string text, std::function<Result(Enum, Services&...)> deed)
    {
        Add<EnumButtonCheat<Enum>>(std::move(text), EquipFor(std::move(deed)));
    }

    const Scope* _game;
    Cheats _cheats;
};
