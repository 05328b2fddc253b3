#include "engine/ui/UiStates.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
void Switch(const std::vector<Ref<GameObject>>& objects, bool isActive)
{
    for (const Ref<GameObject>& object : objects)
        if (object)
            object->SetActive(isActive);
}

void Switch(const std::vector<Ref<Component>>& components, bool isEnabled)
{
    for (const Ref<Component>& component : components)
        if (component)
            component->SetEnabled(isEnabled);
}
} // namespace

void UiState::Describe(Fields<UiState>& fields)
{
    fields.Add<&UiState::show>("show");
    fields.Add<&UiState::hide>("hide");
    fields.Add<&UiState::enable>("enable");
    fields.Add<&UiState::disable>("disable");
    fields.Add<&UiState::colours>("colours");
    fields.Add<&UiState::styles>("styles");
}

void UiState::Paint::Describe(Fields<Paint>& fields)
{
    fields.Add<&Paint::graphic>("graphic");
    fields.Add<&Paint::colour>("colour");
}

void UiState::Dress::Describe(Fields<Dress>& fields)
{
    fields.Add<&Dress::object>("object");
    fields.Add<&Dress::style>("style");
}

void UiState::Apply() const
{
    Switch(show, true);
    Switch(hide, false);
    Switch(enable, true);
    Switch(disable, false);
    for (const Paint& paint : colours)
        if (paint.graphic)
            paint.graphic->SetColour(paint.colour);
    for (const Dress& dress : styles)
        if (dress.object && dress.style)
            dress.style->ApplyTo(*dress.object);
}

void UiStates::Describe(Fields<UiStates>& fields)
{
    fields.Add<&UiStates::_states>("states");
    fields.Add<&UiStates::_state>("state");
}

void UiStates::SetState(std::string_view name)
{
    if (_state == name)
        return;
    const auto found = _states.find(std::string(name));
    if (found == _states.end())
        return Log::Error("{} has no state \"{}\". Add it to the template.", GetObject().GetPath(), name);
    found->second.Apply();
    _state = name;
}

void ObjectChoice::Describe(Fields<ObjectChoice>& fields)
{
    fields.Add<&ObjectChoice::_objects>("objects", NotEmpty());
}

void ObjectChoice::Show(int number)
{
    if (_objects.empty())
        return;
    _shown = static_cast<std::size_t>(number) % _objects.size();
    for (std::size_t i = 0; i < _objects.size(); ++i)
        if (_objects[i])
            _objects[i]->SetActive(i == _shown);
}

void ObjectGroup::Describe(Fields<ObjectGroup>& fields)
{
    fields.Add<&ObjectGroup::objects>("objects");
}

void ObjectGroup::SetActive(bool isActive) const
{
    Switch(objects, isActive);
}
