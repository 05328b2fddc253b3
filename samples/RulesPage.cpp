#include "samples/RulesPage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"

void RulesPage::Describe(Fields<RulesPage>& fields)
{
    fields.Add<&RulesPage::_stated>("condition");
    fields.Add<&RulesPage::_cow>("cow");
    fields.Add<&RulesPage::_molly>("molly");
    fields.Add<&RulesPage::_bell>("bell");
    fields.Add<&RulesPage::_forget>("forget");
    fields.Add<&RulesPage::_counts>("counts");
    fields.Add<&RulesPage::_said>("said");
}

void RulesPage::Construct()
{
    _history.emplace("GALLERY", *_preferences, _calendar);
    _bus.emplace(&*_history);
    _rule.emplace(*_history);
}

void RulesPage::Start()
{
    _bus->AddListener<&RulesPage::OnAnimalCalled>(this);
    _bus->AddListenerToName<&RulesPage::OnMollyCalled>(this, "Molly");
    _ring = {"Ring", [this] {
                 Say("The bell rings.");
                 return _calls->Wait(Clock::Game, 1);
             }};
    _answer = {"Answer", [this] {
                   Say("Dinner!");
                   return Promise<>::Resolved();
               }};
    ClassRegistry classes;
    AddRules(classes);
    Problems problems("the bell's condition");
    FromJson(_stated.text, _condition, problems, FieldContext(classes));
    problems.Log();
    _rule->Set(_condition.get(), {&_ring, &_answer});

    _cow->tapped.AddListener<&RulesPage::Call>(this);
    _molly->tapped.AddListener<&RulesPage::CallMolly>(this);
    _bell->tapped.AddListener<&RulesPage::Ring>(this);
    _forget->tapped.AddListener<&RulesPage::Forget>(this);
    ShowCounts();
}

void RulesPage::Ring()
{
    if (_rule->CanBeTriggered())
        (void)_rule->TryTrigger();
    else
        Say("Nobody is hungry yet.");
}

void RulesPage::Forget()
{
    _history->ResetAllMetaData();
    Say("All is forgotten.");
}

void RulesPage::Say(const std::string& line)
{
    _said->SetText(_lines.Add(line));
    ShowCounts();
}

void RulesPage::ShowCounts()
{
    std::string text;
    for (const std::string& name : _history->GetAllRegisteredEvents())
        text += _history->GetMetaData(name).ToText() + "\n";
    _counts->SetText(text.empty() ? "Nothing has happened yet." : text);
}
