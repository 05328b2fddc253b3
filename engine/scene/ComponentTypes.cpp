#include "engine/scene/ComponentTypes.hpp"

#include "engine/base/LogOnce.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"

std::size_t ComponentClass::CountSearchedTypes()
{
    static std::size_t count = 0;
    return count++;
}

void* ComponentClass::FindAs(const Kind& kind, Component& component) const
{
    for (const auto& [each, as] : kinds)
        if (each == &kind)
            return as(component);
    return nullptr;
}

bool ComponentClass::MayNeed(const ComponentClass& other) const
{
    return std::ranges::any_of(other.kinds, [this](const auto& kind) { return _needs->Include(*kind.first); });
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
    for (const auto& [kind, as] : kept.kinds)
        _kinds.insert(kind);
}

void ComponentPool::LogFailedStep(const Component& component, const char* step)
{
    Log::WriteOnce(LogLevel::Error, Log::Format("{} of {} on \"{}\" failed: {}", step, component.GetClass().name,
                                                component.GetObject().GetPath(), ErrorText(std::current_exception())));
}
