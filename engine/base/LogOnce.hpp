// For what many things would say: these words are logged a single time in this run, whoever says them.
#pragma once

#include "engine/base/Log.hpp"

namespace Log
{
void WriteOnce(LogLevel level, const std::string& message);

template <class... Arguments>
void WarningOnce(std::string_view pattern, const Arguments&... arguments)
{
    WriteOnce(LogLevel::Warning, Format(pattern, arguments...));
}
} // namespace Log
