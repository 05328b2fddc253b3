// A fire in the cold that the hero lights for a few minutes. While it burns it thaws and heals him. It is out whenever
// he comes back to the land; its free time goes on.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/config/RowName.hpp"
#include "game/contracts/Guidance.hpp"
#include "game/core/time/CountdownTimer.hpp"

class Config;
class IStatsService;
class Localization;
class ManualInteractable;
class TollService;
class UiText;
struct BonfireRow;

class BonfireTimeLimitedByAd : public Component, public ITrackable
{
public:
    static void Describe(Fields<BonfireTimeLimitedByAd>& fields);

    TrackableLocation GetTrackableLocation() const override { return TrackableLocation::Campfire; }
    Vector2 GetTrackedPosition() const override { return GetObject().GetPosition(); }
    // One that is out warms nobody, so nobody is sent there.
    bool IsDiscovered() const override { return _burning->IsActiveSelf(); }

protected:
    void Start() override;
    void OnDestroy() override;

private:
    void SetLit(bool isLit);
    void Light();
    void OnBurntDown() { SetLit(false); }
    void ShowTime(double seconds);
    void Use();

    Needed<const Config> _config;
    Needed<TollService> _tolls;
    Needed<const IStatsService> _stats;
    Needed<const Localization> _texts;
    Needed<ILocationTrackingService> _places;
    RowName<"mountainsBonfireSettings"> _bonfire;
    Ref<GameObject> _burning, _out; // what is warm and heals belongs to the first
    Ref<UiText> _time;
    Ref<ManualInteractable> _place;
    const BonfireRow* _row = nullptr;
    CountdownTimer _timer;
};
