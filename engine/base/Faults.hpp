// A listener's fault stays with the listener: it is logged, and the next one is told all the same.
//
//     Guarded([&] { listener.call(arguments...); }, &listener.call.target_type());    // so that the log names him
#pragma once

#include <typeinfo>
#include <utility>

// Logs the exception that is being handled. That an owner is gone is no fault.
void ReportFault(const std::type_info* listener) noexcept;

template <class Call>
bool Guarded(Call&& call, const std::type_info* listener = nullptr) noexcept
{
    try
    {
        std::forward<Call>(call)();
        return true;
    }
    catch (...)
    {
        ReportFault(listener);
        return false;
    }
}
