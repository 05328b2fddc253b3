#include "engine/base/Faults.hpp"

#include "engine/base/LogOnce.hpp"
#include "engine/base/Promise.hpp"
#include "engine/base/Scope.hpp"

namespace
{
// A listener is a method, a function within one, or a service, and stands so in the name of its call:
// "Signal<int>::AddListener<&HealthBar::Show, …", "Shop::Initialize()::{lambda…", "Scope::Add<Shop, …".
std::string ListenerName(const std::type_info* listener)
{
    if (!listener || *listener == typeid(void))
        return "Somebody who was told of something";
    std::string name = ClassName(*listener);
    for (const std::string_view without : {"(anonymous namespace)::", "&"})
        for (std::size_t at; (at = name.find(without)) != std::string::npos;)
            name.erase(at, without.size());
    for (const std::string_view before : {"::AddListener<", "::Call<", "::Add<", "::TakeFor<"})
        if (const std::size_t at = name.find(before); at != std::string::npos)
        {
            name.erase(0, at + before.size());
            break;
        }
    return name.substr(0, name.find_first_of(",(>{"));
}
} // namespace

void ReportFault(const std::type_info* listener) noexcept
{
    try
    {
        throw;
    }
    catch (const OwnerIsGone&)
    {}
    catch (...)
    {
        // It may fail in every frame.
        Log::WriteOnce(LogLevel::Error, Log::Format("{} failed, the others go on: {}", ListenerName(listener),
                                                    ErrorText(std::current_exception())));
    }
}
