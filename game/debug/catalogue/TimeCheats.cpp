#include "engine/base/Log.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "game/debug/catalogue/Catalogue.hpp"

#include <cstdio>

namespace
{
// "00:10:00", and with the days before it once there are any: "1.00:00:00".
std::string ToSpanText(TimeSpan span)
{
    const auto seconds = static_cast<long long>(span.GetSeconds());
    char text[40];
    std::snprintf(text, sizeof text, "%02lld:%02lld:%02lld", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    return seconds >= 86400 ? std::to_string(seconds / 86400) + "." + text : text;
}
} // namespace

void ListTimeCheats(CheatList& cheats)
{
    cheats.Slider("TimeScale", 1, 0, 10, [hold = std::make_shared<Hold>()](float value, ITimeScaleService& time) {
        *hold = time.AddTimeScaleOverride("the cheat for it", value);
    });
    for (const int minutes : {10, 60, 1440})
        cheats.Button("Add " + std::to_string(minutes) + " minutes offset", [minutes](TimeProviderService& time) {
            time.SetTimeOffset({time.GetTimeOffset().ticks + TimeSpan::FromMinutes(minutes).ticks});
        });
    cheats.Log("Time offset", [](const TimeProviderService& time) { return ToSpanText(time.GetTimeOffset()); });
    cheats.Button("Log TimeScale Reasons", [](const ITimeScaleService& time) {
        for (const std::string& reason : time.GetTimeScaleReasons())
            Log::Info("Time goes at its own speed for: {}", reason);
    });
}
