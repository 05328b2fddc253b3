// What a tester sends along with "this is wrong": a folder below the game's data with the summary, two pictures without
// the menu, what is known of the device, the last lines of the log and the player's record.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Worker.hpp"

#include <filesystem>

class DataFolder;
class Engine;
class IDevice;
class IPlayerRecord;
class ITimeProviderService;
class Localization;

class BugReport : public Owner
{
public:
    bool IsUnderWay() const { return _isUnderWay; }
    // False while another one is made. It is written in the background, and the log says where it is.
    bool Make(std::string summary);

private:
    std::string Describe(const std::string& summary) const;

    Needed<Engine> _engine;
    Needed<DataFolder> _data;
    Needed<IDevice> _device;
    Needed<IPlayerRecord> _record;
    Needed<ITimeProviderService> _time;
    Needed<const Localization> _texts;
    Needed<Worker> _worker;
    Needed<EventManager> _events;
    bool _isUnderWay = false;
};
