// Chance, behind an interface so that a test can say what it brings. One generator with one seed plays the same game
// again.
#pragma once

#include "engine/base/Geometry.hpp"

#include <iterator>
#include <numeric>
#include <random>
#include <type_traits>

class IRandom
{
public:
    virtual ~IRandom() = default;

    // From 0 to 1, both included.
    virtual float Unit() = 0;
    // The largest is never drawn. An empty range gives the least.
    virtual std::int64_t Integer(std::int64_t least, std::int64_t end) = 0;

    // Both ends may be drawn.
    float Number(float least, float most) { return Mix(least, most, Unit()); }
    bool Chance(float probability) { return Unit() < probability; }
    Vector2 InUnitCircle();
    Vector2 OnUnitCircle();
    Vector2 In(const Rect& rect);

    // One of a list, each as likely; null if it is empty.
    template <class List>
    auto* Pick(List& list)
    {
        const auto size = static_cast<std::int64_t>(std::size(list));
        return size ? &*std::next(std::begin(list), Integer(0, size)) : nullptr;
    }

    // One of a list by its weight, a whole number or a float. A single one is given whatever its weight; else weights
    // of 0 are never drawn. Null if there is nothing to draw from.
    template <class List, class WeightOf>
    auto* PickByWeight(List& list, WeightOf weightOf);

    template <class List>
    void Shuffle(List& list)
    {
        for (auto left = static_cast<std::int64_t>(std::size(list)); left > 1; --left)
            std::iter_swap(std::next(std::begin(list), left - 1), std::next(std::begin(list), Integer(0, left)));
    }
};

class Random : public IRandom
{
public:
    explicit Random(std::uint64_t seed = std::random_device()()) { SetSeed(seed); }

    void SetSeed(std::uint64_t seed);
    float Unit() override;
    std::int64_t Integer(std::int64_t least, std::int64_t end) override;

private:
    std::uint64_t Next();

    std::uint64_t _state = 0;
};

template <class List, class WeightOf>
auto* IRandom::PickByWeight(List& list, WeightOf weightOf)
{
    using Weight = std::remove_cvref_t<decltype(weightOf(*std::begin(list)))>;
    using Sum = std::conditional_t<std::is_integral_v<Weight>, std::int64_t, float>;
    decltype(&*std::begin(list)) picked = nullptr;
    if (std::size(list) == 1)
        return &*std::begin(list);

    Sum total = 0;
    for (const auto& element : list)
        total += static_cast<Sum>(weightOf(element));
    if (total <= 0)
        return picked;

    Sum drawn = 0;
    if constexpr (std::is_integral_v<Weight>)
        drawn = Integer(0, total);
    else
        drawn = Number(0, total);
    Sum sum = 0;
    for (auto& element : list)
    {
        const Sum weight = static_cast<Sum>(weightOf(element));
        if (weight > 0)
            picked = &element; // the last of them, should a float be drawn that is the whole total
        sum += weight;
        if (drawn < sum)
            break;
    }
    return picked;
}
