// A listener's fault stays with the listener: it is logged, and the next one is told all the same.
//
//     Guarded([&] { listener.call(arguments...); });
#pragma once

#include <utility>

// Logs the exception that is being handled. That an owner is gone is no fault.
void ReportFault() noexcept;

template <class Call>
bool Guarded(Call&& call) noexcept
{
    try
    {
        std::forward<Call>(call)();
        return true;
    }
    catch (...)
    {
        ReportFault();
        return false;
    }
}
