// What a creature's behaviours know, by name: its home, its target, how fast it runs. Numbers, bools and enums are all
// kept as numbers, so that a whole one can be read as a fraction; any other value keeps its type.
#pragma once

#include "engine/base/Scope.hpp"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

class Blackboard
{
public:
    // How a T is kept.
    template <class T>
    using Kept = std::conditional_t<std::is_arithmetic_v<T> || std::is_enum_v<T>, double, T>;

    template <class T>
    void Set(std::string_view name, T value)
    {
        At<T>(name) = static_cast<Kept<T>>(std::move(value));
    }
    // The default of its type if nobody has set it.
    template <class T>
    T Get(std::string_view name)
    {
        return static_cast<T>(At<T>(name));
    }

    // The variable's own place, which never moves. It begins as `initial` if it is new.
    template <class T>
    Kept<T>& At(std::string_view name, const T& initial = T())
    {
        auto found = _variables.find(name);
        if (found == _variables.end())
            found = _variables.emplace(name, std::make_unique<Value<Kept<T>>>(static_cast<Kept<T>>(initial))).first;
        auto* const value = dynamic_cast<Value<Kept<T>>*>(found->second.get());
        if (!value)
            throw std::logic_error("The variable " + found->first + " has another type than " + ClassName(typeid(T)) +
                                   ".");
        return value->value;
    }

    // A record that the creature lives by, whose fields its tree may read: "$Row.runSpeed". It outlives the creature.
    template <class Record>
    void SetRecord(const std::string& name, const Record& record)
    {
        _records[name] = &record;
    }
    const void* FindRecord(std::string_view name) const
    {
        const auto found = _records.find(name);
        return found == _records.end() ? nullptr : found->second;
    }

private:
    struct Variable
    {
        virtual ~Variable() = default;
    };
    template <class T>
    struct Value : Variable
    {
        T value;
        explicit Value(T initial) : value(std::move(initial)) {}
    };

    std::map<std::string, std::unique_ptr<Variable>, std::less<>> _variables;
    std::map<std::string, const void*, std::less<>> _records;
};
