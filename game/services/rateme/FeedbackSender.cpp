#include "game/services/rateme/FeedbackSender.hpp"

#include "engine/base/JsonWriter.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/Worker.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Http.hpp"
#include "game/services/analytics/AnalyticsModule.hpp"

namespace
{
std::string GetPostedName(RateMeAnswer answer)
{
    return answer == RateMeAnswer::Rate ? "RATE" : answer == RateMeAnswer::Send ? "SEND" : "REMIND_ME_LATER";
}

// As the chat on the other side reads it: a quotation, in which no sign means more than itself.
std::string Quote(std::string text)
{
    for (const auto& [sign, meant] :
         {std::pair("\n", "\n>"), std::pair("&", "&amp;"), std::pair("<", "&lt;"), std::pair(">", "&gt;")})
        text = Text::Replace(text, sign, meant);
    return ">" + text;
}
} // namespace

void FeedbackSender::Construct()
{
    _file = *_data / "feedback.txt";
}

std::string FeedbackSender::MakeBody(const RateMeReply& reply, const EventData& player)
{
    std::string text = Quote(reply.letter) + "\n\nEXTRA DATA\n*Button pressed*: " + GetPostedName(reply.answer) + "\n";
    for (const char* const key :
         {"uuid", "adjust_adid_act", "device_type", "app_version", "session", "time_spent_in_game"})
        text += "*" + std::string(key) + "*: " + ToText(player.Get(key)) + "\n";
    std::string body;
    const FieldContext context;
    JsonWriter writer(body, Dialect::Record, Layout::Compact, context);
    writer.BeginObject();
    writer.Key("text");
    writer.Text(text);
    writer.EndObject();
    return body;
}

// The address stays out of the log, and so does what a failed request says of it.
void FeedbackSender::Send(const std::string& address, const RateMeReply& reply)
{
    if (address.empty())
        return Keep(reply);
    _http
        ->Send(
            {"POST", address, MakeBody(reply, _statistics->GetAllUserData()), {{"Content-Type", "application/json"}}})
        .Then(*this,
              [this, reply](const HttpAnswer& answer) {
                  if (answer.IsSuccess())
                      return;
                  Log::Warning("A player's letter could not be sent; it is kept in {}.", _file.filename().string());
                  Keep(reply);
              })
        .IgnoreErrors();
}

void FeedbackSender::Keep(const RateMeReply& reply)
{
    const std::string entry = _calendar->GetCurrentDateTimeUtc().Truncated(TimeSpan::FromSeconds(1)).ToText() + "  " +
                              GetPostedName(reply.answer) + "\n" + reply.letter + "\n\n";
    _worker
        ->Run(*this,
              [file = _file, entry] {
                  const FileRead before = Files::Read(file);
                  return before.outcome == FileRead::Outcome::Failed ? Failure(before.reason)
                                                                     : Files::Replace(file, before.content + entry);
              })
        .Then(*this,
              [](const Failure& failure) {
                  if (failure)
                      Log::Warning("A player's letter could not be kept: {}", *failure);
              })
        .IgnoreErrors();
}
