// The looks that something takes in turn, as data: a recipe that is locked, ready or in the making. Code only names the
// state, by a member of whatever enum it has:
//
//     "States": { "states": { "Ready": { "show": ["Price"], "hide": ["Lock"] },
//                             "Locked": { "show": ["Lock"], "hide": ["Price"],
//                                         "colours": [ { "graphic": "Name", "colour": "786E7F" } ],
//                                         "styles": [ { "object": "Plate", "style": "ui/row-locked" } ] } } }
//
//     states.SetState(RecipeState::Ready);
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/Stylizer.hpp"

struct UiState
{
    struct Paint
    {
        Ref<Graphic> graphic;
        Colour colour;
        static void Describe(Fields<Paint>& fields);
    };
    struct Dress
    {
        Ref<GameObject> object;
        SettingsRef<Style> style;
        static void Describe(Fields<Dress>& fields);
    };
    std::vector<Ref<GameObject>> show, hide;
    std::vector<Ref<Component>> enable, disable;
    std::vector<Paint> colours;
    std::vector<Dress> styles;

    void Apply() const;
    static void Describe(Fields<UiState>& fields);
};

class UiStates : public UiPart
{
public:
    static void Describe(Fields<UiStates>& fields);

    // Does nothing if it is in that state already.
    void SetState(std::string_view name);
    template <NamedEnum Enum>
    void SetState(Enum state)
    {
        SetState(NameOf(state));
    }
    const std::string& GetState() const { return _state; } // empty before the first one

protected:
    void Awake() override { SetState(std::exchange(_state, "")); }

private:
    std::map<std::string, UiState> _states;
    std::string _state;
};

// Several things of which one shows: backgrounds that alternate in a list.
class ObjectChoice : public UiPart
{
public:
    static void Describe(Fields<ObjectChoice>& fields);

    // Counts round: with three objects, 5 is the last one.
    void Show(int number);
    GameObject* GetShown() const { return _objects.empty() ? nullptr : _objects[_shown].Get(); }

private:
    std::vector<Ref<GameObject>> _objects;
    std::size_t _shown = 0;
};

// Several things that come and go together. A field of whoever switches them.
struct ObjectGroup
{
    std::vector<Ref<GameObject>> objects;

    void SetActive(bool isActive) const;
    static void Describe(Fields<ObjectGroup>& fields);
};
