// A file in which people can read what happened in the game, one event a line:
//
//     2026-12-23 09:12:01  LAUNCH_SESSION_STARTED  session_during_day: 1
//
// It keeps the last days only. Lines are written off the main thread; those of the last second may be lost in a crash.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Scope.hpp"
#include "engine/base/Worker.hpp"
#include "engine/platform/phone/EventData.hpp"

#include <filesystem>

class EventJournal : public Owner
{
public:
    static constexpr int DaysKept = 7;

    explicit EventJournal(std::filesystem::path file);
    void Initialize();
    void Tick();
    void OnApplication(ApplicationNotice notice);
    void Dispose() { Flush(); }

    void Write(std::string_view event, const EventData& data);
    // Blocks until all of it is in the file.
    void Flush();
    const std::filesystem::path& GetFile() const;

private:
    // What the threads share. It lives as long as the last of them needs it.
    struct Lines;

    const std::shared_ptr<Lines> _lines;
    bool _isWriting = false;
    double _nextWrite = 0;
    Needed<const Clocks> _clocks;
    Needed<Worker> _worker;
};
