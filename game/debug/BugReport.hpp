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
    void Construct(Engine& engine, DataFolder& data, IDevice& device, IPlayerRecord& record, ITimeProviderService& time,
                   const Localization& texts, Worker& worker, EventManager& events);

    bool IsUnderWay() const { return _isUnderWay; }
    // False while another one is made. It is written in the background, and the log says where it is.
    bool Make(std::string summary);

private:
    std::string Describe(const std::string& summary) const;

    Engine* _engine = nullptr;
    DataFolder* _data = nullptr;
    IDevice* _device = nullptr;
    IPlayerRecord* _record = nullptr;
    ITimeProviderService* _time = nullptr;
    const Localization* _texts = nullptr;
    Worker* _worker = nullptr;
    EventManager* _events = nullptr;
    bool _isUnderWay = false;
};
