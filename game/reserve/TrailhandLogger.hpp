// The log as rules and screens write to it: what happened and, if that helps, the object it happened to.
//
//     TrailhandLogger::LogWarning("Nobody can deliver here: the yard has no gate.", &GetObject());
#pragma once

#include "engine/base/Log.hpp"
#include "engine/scene/GameObject.hpp"

class TrailhandLogger
{
public:
    // A message is a text, or anything that a stream takes.
    template <class Message>
    static void Log(const Message& message, const GameObject* context = nullptr)
    {
        Write(LogLevel::Info, ::Log::Format("{}", message), context);
    }
    template <class Message>
    static void LogWarning(const Message& message, const GameObject* context = nullptr)
    {
        Write(LogLevel::Warning, ::Log::Format("{}", message), context);
    }
    template <class Message>
    static void LogError(const Message& message, const GameObject* context = nullptr)
    {
        Write(LogLevel::Error, ::Log::Format("{}", message), context);
    }
    static void LogException(const std::exception& error, const GameObject* context = nullptr)
    {
        LogError(error.what(), context);
    }

    // Assertions are off in the game: a false one neither stops it nor says anything.
    template <class... Details>
    static void Assert(bool /*condition*/, const Details&... /*details*/)
    {}

private:
    static void Write(LogLevel level, const std::string& message, const GameObject* context)
    {
        ::Log::Write(level, context ? message + " (" + context->GetPath() + ")" : message);
    }
};
