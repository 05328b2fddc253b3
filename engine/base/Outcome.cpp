#include "engine/base/Outcome.hpp"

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
