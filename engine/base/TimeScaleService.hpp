// Who slows or stops the game's time, and by how much: popups, the map, adverts, cut scenes. The latest who still has a
// reason governs; without any, time runs as ever.
//
//     _stillness = time.AddTimeScaleOverride("a popup is open", 0);       // until it is let go
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/base/Scope.hpp"

class ITimeScaleService
{
public:
    virtual ~ITimeScaleService() = default;
    // It holds at once. 0 stands still.
    virtual Hold AddTimeScaleOverride(std::string why, float timeScale) = 0;
    // Oldest first.
    virtual std::vector<std::string> GetTimeScaleReasons() const = 0;
};

class TimeScaleService : public ITimeScaleService, public Owner
{
public:
    void Construct();
    // Behind another window the game waits for its player: no wolf comes while he reads his mail.
    void OnApplication(ApplicationNotice notice);

    Hold AddTimeScaleOverride(std::string why, float timeScale) override
    {
        return _scales.Add(std::move(why), timeScale);
    }
    std::vector<std::string> GetTimeScaleReasons() const override { return _scales.GetAll(); }

private:
    void Apply() { _clocks->SetTimeScale(_scales.GetLatest(1)); }

    Needed<Clocks> _clocks;
    Reasons<float> _scales;
    Hold _absence;
};
