#include "engine/scene/ComponentTypes.hpp"

#include "engine/base/LogOnce.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"

std::size_t ComponentClass::CountSearchedTypes()
{
    static std::size_t count = 0;
    return count++;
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

void ComponentPool::LogFailedStep(const Component& component, const char* step)
{
    Log::WriteOnce(LogLevel::Error, Log::Format("{} of {} on \"{}\" failed: {}", step, component.GetClass().name,
                                                component.GetObject().GetPath(), ErrorText(std::current_exception())));
}
