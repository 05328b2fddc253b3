#include "engine/base/Curve.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

float Curve::Evaluate(float time) const
{
    if (_points.empty())
        return 0;
    const auto next = std::upper_bound(_points.begin(), _points.end(), time,
                                       [](float at, const Point& point) { return at < point.time; });
    if (next == _points.begin())
        return next->value;
    const Point& from = *std::prev(next);
    if (next == _points.end())
        return from.value;

    const float width = next->time - from.time;
    const float t = (time - from.time) / width;
    const float rise = next->value - from.value;
    const float leaving = from.leaving ? *from.leaving * width : rise;
    const float arriving = next->arriving ? *next->arriving * width : rise;
    // The cubic that passes both points with both slopes.
    return from.value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
}

void CustomValue<Curve>::Read(Curve& value, const JsonValue& json, JsonReader& reader)
{
    std::vector<std::vector<float>> rows;
    if (!reader.Read(rows, json))
        return;
    std::vector<Curve::Point> points;
    for (const auto& row : rows)
    {
        if (row.size() != 2 && row.size() != 4)
            return reader.Fail(json, "each point must have 2 or 4 numbers");
        if (!points.empty() && row[0] < points.back().time)
            return reader.Fail(json, "the points must be in the order of their times");
        Curve::Point point{row[0], row[1], {}, {}};
        if (row.size() == 4)
        {
            point.arriving = row[2];
            point.leaving = row[3];
        }
        points.push_back(point);
    }
    value = Curve(std::move(points));
}

void CustomValue<Curve>::Write(const Curve& value, JsonWriter& writer)
{
    writer.BeginList();
    for (const Curve::Point& point : value.GetPoints())
    {
        std::vector<float> row{point.time, point.value};
        if (point.arriving || point.leaving)
            row.insert(row.end(), {point.arriving.value_or(0), point.leaving.value_or(0)});
        writer.Write(row);
    }
    writer.EndList();
}
