// Doc Whimsy's trade: what he gives, and until when he is away.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/Owner.hpp"

#include <functional>
#include <optional>
#include <string>

class Config;
class EventManager;
class IExperienceService;
class RewardService;
class TollService;
struct AdventureData;
struct RewardCollection;
struct SnakeOilSellerRow;

class SnakeOilSellerService : public Owner
{
public:
    // Null for one that the balance does not know.
    const SnakeOilSellerRow* FindSeller(const std::string& seller) const;
    // More with each level of the hero; halves go to the even number.
    int GetAmount(const SnakeOilSellerRow& row) const;
    std::optional<DateTime> FindReturn(const SnakeOilSellerRow& row) const;
    // He comes only once, and has been here.
    bool IsUsed(const std::string& seller) const;

    // For a video, or what else he asks. `traded` is told once it is the player's.
    void Trade(const SnakeOilSellerRow& row, std::function<void()> traded);

private:
    RewardCollection GetGoods(const SnakeOilSellerRow& row) const;

    Needed<const Config> _config;
    Needed<AdventureData> _record;
    Needed<const IExperienceService> _experience;
    Needed<RewardService> _rewards;
    Needed<TollService> _tolls;
    Needed<EventManager> _events;
};
