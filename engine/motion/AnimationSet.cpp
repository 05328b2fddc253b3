#include "engine/motion/AnimationSet.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Text.hpp"

namespace
{
// The slope in a point between two others: none where the line turns back, else between both neighbours' slopes, so
// that it never swings past a point.
float SlopeBetween(const Curve::Point& before, const Curve::Point& point, const Curve::Point& after)
{
    const float arriving = (point.value - before.value) / std::max(point.time - before.time, 1e-4f);
    const float leaving = (after.value - point.value) / std::max(after.time - point.time, 1e-4f);
    return arriving * leaving <= 0 ? 0 : 2 * arriving * leaving / (arriving + leaving);
}

// Points without slopes get soft ones. `period` is the length of a clip that loops, or 0.
Curve Soften(const Curve& curve, float period)
{
    std::vector<Curve::Point> points = curve.GetPoints();
    if (period > 0 && points.size() > 1 && points.back().time < period)
    {
        Curve::Point closing = points.front();
        closing.time += period;
        points.push_back(closing);
    }
    const std::size_t last = points.size() - 1;
    const std::vector<Curve::Point> given = points;
    for (std::size_t i = 0; i < points.size() && points.size() > 1; ++i)
    {
        if (given[i].arriving || given[i].leaving)
            continue;
        float slope = 0;
        if (i > 0 && i < last)
            slope = SlopeBetween(given[i - 1], given[i], given[i + 1]);
        else if (period > 0 && given[0].value == given[last].value)
        {
            Curve::Point before = given[last - 1], after = given[1];
            before.time -= given[last].time - given[0].time;
            slope = SlopeBetween(before, given[0], after);
        }
        points[i].arriving = points[i].leaving = slope;
    }
    return Curve(std::move(points));
}
} // namespace

void AnimationClip::Prepare()
{
    std::stable_sort(events.begin(), events.end(), [](const Event& a, const Event& b) { return a.at < b.at; });
    for (Event& event : events)
        event.name = HashOf(event.call);

    std::size_t place = 0;
    for (auto& [name, part] : parts)
    {
        for (SpriteChange& change : part.sprites)
            if (!change.worn.empty())
                change.sprite.name = "@" + change.worn;
        const auto add = [&](PoseValue value, const Curve& curve, float rest, float sign = 1) {
            if (curve.GetPoints().empty())
                return;
            std::vector<Curve::Point> points = Soften(curve, loops ? length : 0).GetPoints();
            for (Curve::Point& point : points)
            {
                point.value = sign * (point.value - rest);
                point.arriving = sign * point.arriving.value_or(0);
                point.leaving = sign * point.leaving.value_or(0);
            }
            tracks.push_back({place, value, Curve(std::move(points))});
        };
        add(PoseX, part.x, 0);
        add(PoseY, part.y, 0);
        add(PoseTurn, part.turn, 0);
        add(PoseWidth, part.scale, 1);
        add(PoseHeight, part.scale, 1);
        add(PoseWidth, part.width, 1);
        add(PoseHeight, part.height, 1);
        add(PoseFade, part.alpha, 1, -1);
        swapsSprites |= !part.sprites.empty();
        ++place;
    }
}

std::size_t AnimationLayer::Find(std::uint64_t state) const
{
    const auto found =
        std::find_if(states.begin(), states.end(), [&](const auto& s) { return s.second.name == state; });
    return static_cast<std::size_t>(found - states.begin());
}

// --- their fields

void AnimationClip::Part::Describe(Fields<Part>& fields)
{
    fields.Add<&Part::x>("x");
    fields.Add<&Part::y>("y");
    fields.Add<&Part::turn>("turn");
    fields.Add<&Part::scale>("scale");
    fields.Add<&Part::width>("width");
    fields.Add<&Part::height>("height");
    fields.Add<&Part::alpha>("alpha");
    fields.Add<&Part::sprites>("sprites");
}

void AnimationClip::SpriteChange::Describe(Fields<SpriteChange>& fields)
{
    fields.Add<&SpriteChange::at>("at", AtLeast(0));
    fields.Add<&SpriteChange::sprite>("sprite");
    fields.Add<&SpriteChange::worn>("worn");
}

void AnimationClip::Event::Describe(Fields<Event>& fields)
{
    fields.Add<&Event::at>("at", AtLeast(0));
    fields.Add<&Event::call>("call", NotEmpty());
}

void AnimationClip::Describe(Fields<AnimationClip>& fields)
{
    fields.Add<&AnimationClip::length>("length", AtLeast(0.01));
    fields.Add<&AnimationClip::loops>("loops");
    fields.Add<&AnimationClip::parts>("parts");
    fields.Add<&AnimationClip::events>("events");
}

void AnimationChange::Describe(Fields<AnimationChange>& fields)
{
    fields.Add<&AnimationChange::to>("to", NotEmpty());
    fields.Add<&AnimationChange::when>("when");
    fields.Add<&AnimationChange::atEnd>("atEnd");
    fields.Add<&AnimationChange::fade>("fade", AtLeast(0));
}

void AnimationState::Describe(Fields<AnimationState>& fields)
{
    fields.Add<&AnimationState::clip>("clip");
    fields.Add<&AnimationState::speed>("speed", AtLeast(0));
    fields.Add<&AnimationState::speedBy>("speedBy");
    fields.Add<&AnimationState::stride>("stride", AtLeast(0));
    fields.Add<&AnimationState::startsAnywhere>("anywhere");
    fields.Add<&AnimationState::isAlone>("alone");
    fields.Add<&AnimationState::next>("next");
}

void AnimationLayer::Describe(Fields<AnimationLayer>& fields)
{
    fields.Add<&AnimationLayer::from>("from");
    fields.Add<&AnimationLayer::prefix>("prefix");
    fields.Add<&AnimationLayer::isAdded>("added");
    fields.Add<&AnimationLayer::states>("states");
    fields.Add<&AnimationLayer::any>("any");
}

void AnimationSet::Describe(Fields<AnimationSet>& fields)
{
    fields.Add<&AnimationSet::clips>("clips");
    fields.Add<&AnimationSet::layers>("layers");
}

void CustomValue<AnimationCondition>::Read(AnimationCondition& value, const JsonValue& json, JsonReader& reader)
{
    if (json.Is(JsonKind::Bool))
        value = {'=', json.GetBool() ? 1.0f : 0.0f};
    else if (json.Is(JsonKind::Number))
        value = {'=', static_cast<float>(json.GetNumber())};
    else if (const auto text = json.GetText(); text.starts_with('<') || text.starts_with('>'))
        value = {text[0], static_cast<float>(Text::ToNumber(text.substr(1)).value_or(0))};
    else
        reader.Fail(json, "must be true, false, a number, or like \">2\"");
}

void CustomValue<AnimationCondition>::Write(const AnimationCondition& value, JsonWriter& writer)
{
    if (value.comparison == '=')
        writer.Write(value.value);
    else
        writer.Text(value.comparison + std::to_string(value.value));
}
