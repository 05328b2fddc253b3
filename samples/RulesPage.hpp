// The dinner bell: cows call on a bus that counts them, and once a condition over that count holds, a rule may ring.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Json.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/reserve/EventBus.hpp"
#include "game/services/rules/Rule.hpp"
#include "samples/Gallery.hpp"

class Button;
class UiText;

struct AnimalCalled
{
};
struct CowCalled : AnimalCalled
{
    using Bubbles = EventTypes<AnimalCalled>;
};

class RulesPage : public Component
{
public:
    void Construct() override;
    static void Describe(Fields<RulesPage>& fields);

protected:
    void Start() override;

private:
    void Call() { _bus->Send(CowCalled()); }
    void CallMolly() { _bus->SendWithName(CowCalled(), "Molly"); }
    void Ring();
    void Forget();

    void OnAnimalCalled(const AnimalCalled&) { Say("The dog lifts an ear."); }
    void OnMollyCalled(const CowCalled&) { Say("Molly! Everybody knows Molly."); }
    void Say(const std::string& line);
    void ShowCounts();

    TimeProviderService _calendar;
    Needed<Preferences> _preferences;
    Needed<DelayedCalls> _calls;
    std::optional<EventDatabase> _history;
    std::optional<EventBus> _bus;
    std::optional<Rule> _rule;
    CallAction _ring, _answer;

    JsonText _stated; // the condition, as the page has it
    std::unique_ptr<Condition> _condition;
    Ref<Button> _cow, _molly, _bell, _forget;
    Ref<UiText> _counts, _said;
    SaidLines _lines{5};
};
