#include "engine/scene/ComponentTypes.hpp"

#include <stdexcept>

std::size_t ComponentClass::CountSearchedTypes()
{
    static std::size_t count = 0;
    return count++;
}

std::unique_ptr<Component> ComponentClass::MakeValues() const
{
    std::unique_ptr<Component> values(make());
    values->_class = this;
    return values;
}

std::ptrdiff_t ComponentClass::Learn(std::size_t number, Component& component, void* (*as)(Component&)) const
{
    if (number >= _offsets.size())
        _offsets.resize(number + 1, Unknown);
    void* const found = as(component);
    _offsets[number] = found ? static_cast<std::byte*>(found) - reinterpret_cast<std::byte*>(&component) : IsNone;
    return _offsets[number];
}

const ComponentClass* ComponentTypes::Find(std::string_view name) const
{
    const auto found = _byName.find(std::string(name));
    return found == _byName.end() ? nullptr : found->second;
}

const ComponentClass* ComponentTypes::Find(const std::type_info& type) const
{
    const auto found = _byType.find(type);
    return found == _byType.end() ? nullptr : found->second;
}

void ComponentTypes::AddClass(ComponentClass added)
{
    if (Find(added.name) || Find(*added.type))
        throw std::logic_error("The component class " + added.name + " is listed twice.");
    added.number = _classes.size();
    const ComponentClass& kept = _classes.emplace_back(std::move(added));
    _byName[kept.name] = &kept;
    _byType[*kept.type] = &kept;
}
