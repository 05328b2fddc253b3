// What reading, writing and copying fields may need to know beyond the value itself: the classes that polymorphic
// values can have, and whatever custom types ask for (a scene to resolve paths in, the settings assets).
//
//     ClassRegistry classes;
//     classes.Add<LevelRule, Rule>("LevelRule");      // { "type": "LevelRule", … } where a unique_ptr<Rule> stands
//     FieldContext context(classes);
//     context.Set(settingsAssets);                    // found by context.Find<SettingsAssets>()
#pragma once

#include "engine/base/ValueType.hpp"

#include <deque>
#include <typeindex>
#include <unordered_map>

struct DescribedClass
{
    std::string name;
    const ValueType* record = nullptr;
    void* (*make)() = nullptr; // a new object, as a pointer to the base it was asked for
    void* (*whole)(void* base) = nullptr;
};

class ClassRegistry
{
public:
    // T is described; the bases are those a pointer to it may be held by.
    template <class T, class... Bases>
    void Add(const std::string& name);

    // Null if no such class goes where a pointer to that base stands.
    const DescribedClass* Find(const std::type_info& base, std::string_view name) const;
    const DescribedClass* Find(const std::type_info& base, const std::type_info& type) const;

    // Records whose fields content may name, as behaviours do: "$Row.runSpeed".
    template <class Record>
    void AddRecord(const std::string& name);
    const RecordType* FindRecord(const std::string& name) const;

private:
    struct Entry
    {
        const std::type_info* base;
        const std::type_info* type;
        DescribedClass described;
    };
    std::unordered_map<std::type_index, std::deque<Entry>> _byBase;
    std::unordered_map<std::string, const RecordType*> _records;
};

class FieldContext
{
public:
    FieldContext() = default;
    explicit FieldContext(const ClassRegistry& classes) : classes(&classes) {}

    const ClassRegistry* classes = nullptr;

    template <class T>
    void Set(T& extra)
    {
        _extras.emplace_back(typeid(T), const_cast<std::remove_const_t<T>*>(&extra));
    }
    // The one set last; null if there is none.
    template <class T>
    T* Find() const
    {
        for (auto extra = _extras.rbegin(); extra != _extras.rend(); ++extra)
            if (extra->first == typeid(T))
                return static_cast<T*>(extra->second);
        return nullptr;
    }

private:
    std::vector<std::pair<std::type_index, void*>> _extras;
};

template <class T>
const ValueType& TypeOf();

template <class T, class... Bases>
void ClassRegistry::Add(const std::string& name)
{
    static_assert((std::is_base_of_v<Bases, T> && ...));
    static_assert((std::has_virtual_destructor_v<Bases> && ...), "it is destroyed through its base");
    const auto add = [&]<class Base>(std::type_identity<Base>) {
        DescribedClass described{name, &TypeOf<T>(), [] { return static_cast<void*>(static_cast<Base*>(new T())); },
                                 [](void* base) {
                                     return dynamic_cast<void*>(static_cast<Base*>(base));
                                 }};
        _byBase[typeid(Base)].push_back({&typeid(Base), &typeid(T), std::move(described)});
    };
    (add(std::type_identity<Bases>()), ...);
}

template <class Record>
void ClassRegistry::AddRecord(const std::string& name)
{
    _records[name] = &TypeOf<Record>().template As<RecordType>();
}
