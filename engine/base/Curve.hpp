// A curve that a designer draws: opacity over distance, size over life. In files it is a list of points [time, value],
// joined by straight lines; with slopes, [time, value, arriving, leaving], it bends.
//
//     "Fade": [[0, 1], [0.8, 1, 0, 0], [1, 0]]
#pragma once

#include "engine/base/Fields.hpp"

class Curve
{
public:
    struct Point
    {
        float time = 0;
        float value = 0;
        // In values per time; without one the line to the neighbour is straight there.
        std::optional<float> arriving, leaving;
        bool operator==(const Point&) const = default;
    };

    Curve() = default;
    // In the order of their times.
    explicit Curve(std::vector<Point> points) : _points(std::move(points)) {}
    static Curve Constant(float value) { return Curve({{0, value, {}, {}}}); }

    // Before the first point and after the last one it stays level. Without points it is 0.
    float Evaluate(float time) const;
    const std::vector<Point>& GetPoints() const { return _points; }
    bool operator==(const Curve&) const = default;

private:
    std::vector<Point> _points;
};

template <>
struct CustomValue<Curve>
{
    static void Read(Curve& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Curve& value, JsonWriter& writer);
};
