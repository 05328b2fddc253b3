/*
 * Turns a time from 0 to 1 into how far a movement has come. Each shape is written once, as its In
 * form; Apply gets Out by turning that about and InOut by joining two halves. Punch stands apart:
 * a fading sine that ends where it began.
 */
#include "engine/base/Ease.hpp"

#include "engine/base/Geometry.hpp"

namespace
{
// The ways to gather speed, in the order of the enum, which has each as In, Out and InOut.
enum class Shape
{
    Sine,
    Quad,
    Cubic,
    Quart,
    Quint,
    Expo,
    Circ,
    Back,
    Elastic,
    Bounce
};

float Bounce(float t)
{
    constexpr float Width = 2.75f, Height = 7.5625f; // four arcs, each lower than the one before
    constexpr float Middles[] = {0, 1.5f, 2.25f, 2.625f}, Ends[] = {1, 2, 2.5f, 2.75f};
    constexpr float Floors[] = {0, 0.75f, 0.9375f, 0.984375f};
    // At t = 0.5 the scaled time 1.375 lies in arc 1, which gives 0.015625 + 0.75 = 0.765625.
    std::size_t arc = 0;
    while (arc < 3 && t * Width >= Ends[arc])
        ++arc;
    const float fromMiddle = t - Middles[arc] / Width;
    return Height * fromMiddle * fromMiddle + Floors[arc];
}

float In(Shape shape, float t)
{
    switch (shape)
    {
    case Shape::Sine:
        return 1 - std::cos(t * Pi / 2);
    case Shape::Quad:
        return t * t;
    case Shape::Cubic:
        return t * t * t;
    case Shape::Quart:
        return t * t * t * t;
    case Shape::Quint:
        return t * t * t * t * t;
    case Shape::Expo:
        return std::pow(2.0f, 10 * (t - 1));
    case Shape::Circ:
        return 1 - std::sqrt(1 - t * t);
    case Shape::Back:
    {
        constexpr float Overshoot = 1.70158f; // a tenth of the way
        return t * t * ((Overshoot + 1) * t - Overshoot);
    }
    case Shape::Elastic:
        return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * (2 * Pi) / 0.3f);
    case Shape::Bounce:
        return 1 - Bounce(1 - t);
    }
    return t;
}
} // namespace

float Apply(Ease ease, float time)
{
    // The ends are answered here because some shapes miss them: Expo at 0 would give 2^-10, not 0.
    if (time <= 0 || time >= 1 || ease == Ease::Linear)
        return std::clamp(time, 0.0f, 1.0f);
    // InOutQuad has the value 6, so number is 5: 5 / 3 picks Quad, and the remainder 2 picks
    // InOut.
    const int number = static_cast<int>(ease) - 1;
    const auto shape = static_cast<Shape>(number / 3);
    if (number % 3 == 0)
        return In(shape, time);
    if (number % 3 == 1)
        return 1 - In(shape, 1 - time);
    return time < 0.5f ? In(shape, time * 2) / 2 : 1 - In(shape, 2 - time * 2) / 2;
}

float Punch(float time, int vibrato, float elasticity)
{
    if (time <= 0 || time >= 1)
        return 0;
    // A whole number of half waves brings the sine back to 0 at the end.
    const float swing = std::sin(time * Pi * static_cast<float>(std::max(vibrato, 1))) * (1 - time);
    return swing < 0 ? swing * elasticity : swing;
}
