#include "engine/base/Scope.hpp"

#include "engine/base/Faults.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Promise.hpp"

#include <cxxabi.h>

std::string ClassName(std::type_index type)
{
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return name ? name.get() : type.name();
}

void Scope::Compose()
{
    for (const Service& service : _services)
        Hand(service.object.get(), service.needs, *service.kind);
    _isReady = true;
    for (std::size_t i = 0; i < _services.size(); ++i)
        if (_services[i].construct)
            _services[i].construct();

    std::vector<std::size_t> inOrder(_services.size());
    for (std::size_t i = 0; i < inOrder.size(); ++i)
        inOrder[i] = i;
    std::stable_sort(inOrder.begin(), inOrder.end(),
                     [this](std::size_t a, std::size_t b) { return _services[a].order < _services[b].order; });
    for (const std::size_t i : inOrder)
        if (_services[i].initialize)
            _services[i].initialize();
}

void Scope::End()
{
    const bool wasReady = std::exchange(_isReady, false); // without what they need, services have nothing to dispose of
    for (auto service = _services.rbegin(); wasReady && service != _services.rend(); ++service)
    {
        try
        {
            service->dispose();
        }
        catch (...)
        {
            Log::Error("A service failed to end: {}", ErrorText(std::current_exception()));
        }
    }
    while (!_services.empty())
        _services.pop_back();
    _byKind.clear();
}

void Scope::Tick()
{
    for (std::size_t i = 0; i < _services.size(); ++i)
        if (_services[i].tick)
            Guarded(_services[i].tick, &_services[i].tick.target_type());
}

void Scope::Tell(ApplicationNotice notice)
{
    for (std::size_t i = 0; i < _services.size(); ++i)
        if (_services[i].tell)
            Guarded([&] { _services[i].tell(notice); }, &_services[i].tell.target_type());
}

void* Scope::Find(const Kind& kind) const
{
    if (&kind == &KindOf<Scope>)
        return const_cast<Scope*>(this);
    for (const Scope* scope = this; scope; scope = scope->_parent)
        if (const auto found = scope->_byKind.find(&kind); found != scope->_byKind.end())
            return found->second;
    return nullptr;
}

void Scope::Hand(void* object, const Needs& needs, const Kind& kind) const
{
    needs.Hand(object, kind.name, [this](const Kind& needed) { return Find(needed); });
}
