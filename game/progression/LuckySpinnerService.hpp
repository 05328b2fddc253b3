// The wheel in a won chest. What each of its spins brings is settled as it is opened. The first one is free, the second
// costs a video or money, the others money; price and prize change hands as it begins to turn.
//
//     if (!_wheel->Begin(chest.spinnerId)) …            // there is no such wheel, or nothing in it
//     _wheel->Spin(_wheel->GetWays().front());          // `spun` tells when it is paid
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Payment.hpp"

class Config;
class LootService;
class RewardService;
struct AdventureData;

class LuckySpinnerService : public Owner
{
public:
    void Construct();

    bool Begin(const std::string& spinner);
    const std::string& GetId() const { return _id; }
    const std::vector<RewardCollection>& GetPrizes() const { return _prizes; }
    int GetSpinsDone() const { return _spinsDone; }

    // What the next one may cost, one or the other. Empty after the last.
    std::vector<Cost> GetWays() const;
    Refusal Spin(const Cost& cost);

    // The prize is the player's.
    Signal<const RewardCollection&> spun;

private:
    struct SpunEvent
    {
        int spin;
    };
    void OnSpun(const SpunEvent& event) { spun.Notify(_prizes[static_cast<std::size_t>(event.spin)]); }

    Needed<const Config> _config;
    Needed<AdventureData> _record;
    Needed<LootService> _loot;
    Needed<RewardService> _rewards;
    Needed<IPaymentService> _payments;
    Needed<EventManager> _events;
    std::string _id;
    std::vector<RewardCollection> _prizes;
    int _spinsDone = 0;
};
