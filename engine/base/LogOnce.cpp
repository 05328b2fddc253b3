#include "engine/base/LogOnce.hpp"

#include <mutex>
#include <set>

void Log::WriteOnce(LogLevel level, const std::string& message)
{
    static std::mutex lock;
    static std::set<std::string> said;
    {
        const std::lock_guard guard(lock);
        if (!said.insert(message).second)
            return;
    }
    Write(level, message);
}
