// Who slows or stops the game's time, and by how much: popups, the map, adverts, cut scenes. The reason is the owner
// that asks, at most once each; when it ends its hold on time ends too, so that time never stays frozen.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Owner.hpp"

class ITimeScaleService
{
public:
    virtual ~ITimeScaleService() = default;
    // The given scale holds at once, also when an older override is changed. 0 stands still.
    virtual void AddTimeScaleOverride(const Owner& reason, float timeScale) = 0;
    // The youngest that is left governs then; without any, time runs as ever.
    virtual void RemoveTimeScaleOverride(const Owner& reason) = 0;
    // Oldest first.
    virtual std::vector<const Owner*> GetTimeScaleReasons() const = 0;
};

class TimeScaleService : public ITimeScaleService
{
public:
    void Construct(Clocks& clocks) { _clocks = &clocks; }
    void Tick(); // lets go of those whose owner has ended

    void AddTimeScaleOverride(const Owner& reason, float timeScale) override;
    void RemoveTimeScaleOverride(const Owner& reason) override;
    std::vector<const Owner*> GetTimeScaleReasons() const override;

private:
    struct TimeScaleOverride
    {
        const Owner* reason;
        LifeRef life;
        float timeScale;
    };
    template <class Which>
    void Remove(Which which);

    Clocks* _clocks = nullptr;
    std::vector<TimeScaleOverride> _timeScaleOverrides;
};
