#include "engine/base/Promise.hpp"

#include "engine/base/Log.hpp"

std::string ErrorText(const std::exception_ptr& error)
{
    if (!error)
        return "no error";
    try
    {
        std::rethrow_exception(error);
    }
    catch (const std::exception& known)
    {
        return known.what();
    }
    catch (...)
    {
        return "an error of an unknown kind";
    }
}

bool IsOwnerGone(const std::exception_ptr& error)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (const OwnerIsGone&)
    {
        return true;
    }
    catch (...)
    {
        return false;
    }
}

void PromiseDetail::ReportUnhandled(const std::exception_ptr& error)
{
    if (!IsOwnerGone(error))
        Log::Warning("A failure that nobody waited for: {}", ErrorText(error));
}
