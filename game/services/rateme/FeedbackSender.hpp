// Takes the players' letters to whoever runs the game, or keeps them in a file if there is no address or nobody is
// there.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/platform/phone/EventData.hpp"
#include "game/contracts/RateMe.hpp"

#include <filesystem>

class AnalyticsModule;
class DataFolder;
class IHttp;
class ITimeProviderService;
class Worker;

class FeedbackSender : public Owner
{
public:
    void Construct();
    void Send(const std::string& address, const RateMeReply& reply);

    // What is posted: the letter as a quotation, and what is known of the game it came from.
    static std::string MakeBody(const RateMeReply& reply, const EventData& player);

private:
    void Keep(const RateMeReply& reply);

    Needed<DataFolder> _data;
    Needed<IHttp> _http;
    Needed<AnalyticsModule> _statistics;
    std::filesystem::path _file;
    Needed<const ITimeProviderService> _calendar;
    Needed<Worker> _worker;
};
