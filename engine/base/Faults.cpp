#include "engine/base/Faults.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Promise.hpp"

void ReportFault() noexcept
{
    try
    {
        throw;
    }
    catch (const OwnerIsGone&)
    {}
    catch (...)
    {
        Log::Error("Somebody who was told of something failed at it, the others go on: {}",
                   ErrorText(std::current_exception()));
    }
}
