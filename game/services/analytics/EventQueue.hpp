// Events that have to wait until they may be sent, in a file of their own, so that they survive the end of the game. It
// is written off the main thread, once for all that came in a frame.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/platform/SavedFile.hpp"
#include "game/contracts/Tracking.hpp"

#include <deque>

struct QueuedEvent
{
    std::string eventName;
    std::vector<std::string> eventDataKeys, eventDataValues;
    std::vector<std::string> userDataKeys, userDataValues;
    int endPoint = 0;

    static QueuedEvent From(const TrackedEvent& event, const EventData& user);
    // False if its lists are not of one length, which only a changed file can bring about.
    bool Restore(TrackedEvent& event, EventData& user) const;
    static void Describe(Fields<QueuedEvent>& fields);
};

// All values are texts in the file; one that is absent has a mark.
std::string ToQueuedText(const EventValue& value);
EventValue FromQueuedText(const std::string& text);

class EventQueue : public Owner
{
public:
    explicit EventQueue(std::filesystem::path file) : _file(std::move(file)) {}
    // What the last run has left. A file that cannot be read is put aside.
    void Load();

    bool IsEmpty() const { return _waiting.empty(); }
    void Add(const TrackedEvent& event, const EventData& user);
    QueuedEvent TakeOldest();

    // Writes what has changed.
    void Save();
    void SaveNow();

private:
    struct Entry
    {
        QueuedEvent event;
        std::string json;
    };
    void Enter(QueuedEvent event);
    std::string ToText() const;
    void Report(const Failure& failure);

    std::deque<Entry> _waiting;
    SavedFile _file;
    std::uint64_t _changes = 0;
    std::uint64_t _saved = 0;
    bool _hasFailed = false;
    Needed<Worker> _worker;
};
