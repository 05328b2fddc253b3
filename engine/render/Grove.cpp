/*
 * Covers the GroundShape on the same object with plants and draws those in view. Start only
 * measures how far a plant can reach beyond its foot. The first Draw calls Fill, which collects
 * the shapes to keep free, lets AddEdge and AddRows propose places to Add, and sorts the result by
 * x. Draw relies on that order to find the visible stretch by bisection. Each place makes its own
 * noise from its number or cell and the seed, so a rejected place uses up no other's numbers.
 */
#include "engine/render/Grove.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/PlaceNoise.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/World.hpp"

void Grove::Describe(Fields<Grove>& fields)
{
    fields.Add<&Grove::kinds>("kinds", NotEmpty());
    fields.Add<&Grove::edgeKinds>("edgeKinds");
    fields.Add<&Grove::spacing>("spacing", AtLeast(0));
    fields.Add<&Grove::edgeSpacing>("edgeSpacing", AtLeast(0));
    fields.Add<&Grove::scale>("scale");
    fields.Add<&Grove::sway>("sway");
    fields.Add<&Grove::seed>("seed");
}

// Plants one thing at a place in the world, or nothing if a bare shape lies within a quarter of a
// unit.
void Grove::Add(const std::vector<GroundScatter::Kind>& from, Vector2 at, PlaceNoise& noise)
{
    if (std::any_of(_bare.begin(), _bare.end(), [&](const GroundShape* shape) { return shape->Covers(at, 0.25f); }))
        return;
    float allWeights = 0;
    for (const auto& kind : from)
        allWeights += kind.weight;
    float pick = noise.Next() * allWeights;
    // The pick falls by each weight in turn, and the kind that takes it below zero wins. With
    // weights 1 and 3 and a noise of 0.5, it goes from 2 to 1 to -2, so the second is chosen.
    const auto chosen =
        std::find_if(from.begin(), from.end(), [&](const auto& kind) { return (pick -= kind.weight) < 0; });
    const float size = Mix(scale.x, scale.y, noise.Next());
    const bool isMirrored = noise.Next() < 0.5f;
    // An empty list or weights that are all zero choose nothing.
    if (chosen == from.end())
        return;
    _plants.push_back({at, isMirrored ? -size : size, &_sprites->Find(chosen->sprite.name)});
}

void Grove::Start()
{
    _reach = 0;
    for (const auto* list : {&kinds, &edgeKinds})
        for (const auto& kind : *list)
        {
            const Rect& box = _sprites->Find(kind.sprite.name).GetBox();
            // The whole width and height, not half of them, so that it suffices wherever in its
            // box the pivot lies.
            _reach = std::max({_reach, box.GetWidth() * scale.y, box.GetHeight() * scale.y});
        }
    _bounds = GetObject().Get<GroundShape>().GetBounds().Grown(_reach);
    _isFilled = false;
}

void Grove::Fill()
{
    const GroundShape& shape = GetObject().Get<GroundShape>();
    GetWorld().ForEach<GroundShape>([&](const GroundShape& other) {
        // Shapes of a lower order and overgrown ones do not keep plants away.
        if (&other != &shape && !other.isOvergrown && other.GetOrder() >= shape.GetOrder() &&
            other.GetBounds().Overlaps(shape.GetBounds()))
            _bare.push_back(&other);
    });
    _plants.clear();
    AddEdge(shape);
    AddRows(shape);
    // Draw's lower_bound needs this order.
    std::sort(_plants.begin(), _plants.end(), [](const Plant& a, const Plant& b) { return a.at.x < b.at.x; });
    _bare.clear();
    _isFilled = true;
}

// In even steps.
void Grove::AddEdge(const GroundShape& shape)
{
    std::vector<Vector2> outline = shape.FindLine(10);
    for (Vector2& point : outline)
        point = GetObject().ToWorld(point);
    // An area's outline is closed by repeating its first point; a road's middle line stays open.
    if (!outline.empty() && shape.width <= 0)
        outline.push_back(outline.front());
    // The distance left to the next plant carries over from one piece of the outline to the next.
    // With a spacing of 1.4 and pieces 1 long, plants stand at 0, then 0.4 into the second piece
    // and 0.8 into the third.
    float untilNext = 0;
    int number = 0;
    // Without the check of edgeSpacing, the inner loop would never advance at 0.
    for (std::size_t i = 0; i + 1 < outline.size() && edgeSpacing > 0; ++i)
    {
        const float length = glm::length(outline[i + 1] - outline[i]);
        for (; untilNext < length; untilNext += edgeSpacing)
        {
            // The edge has row 0 of the noise to itself, as AddRows begins at row 1.
            PlaceNoise noise(number++, 0, seed);
            const Vector2 shift(noise.Next() - 0.5f, noise.Next() - 0.5f);
            const Vector2 at = Mix(outline[i], outline[i + 1], untilNext / length);
            Add(edgeKinds.empty() ? kinds : edgeKinds, at + shift * edgeSpacing * 0.2f, noise);
        }
        untilNext -= length;
    }
}

// Every other one is moved by half a step.
void Grove::AddRows(const GroundShape& shape)
{
    const Rect land = shape.GetBounds();
    const float rowHeight = spacing * 0.8f;
    for (int row = 0; spacing > 0 && land.min.y + static_cast<float>(row) * rowHeight < land.max.y; ++row)
        for (int column = 0; land.min.x + static_cast<float>(column) * spacing < land.max.x; ++column)
        {
            PlaceNoise noise(column, row + 1, seed);
            const float right =
                static_cast<float>(column) + (row % 2 == 0 ? 0.0f : 0.5f) + (noise.Next() - 0.5f) * 0.7f;
            const float up = static_cast<float>(row) + (noise.Next() - 0.5f) * 0.9f;
            const Vector2 at = land.min + Vector2(right * spacing, up * rowHeight);
            const float margin = spacing * 0.6f;
            // Besides the place itself, four points 0.6 of a step away must lie on the shape,
            // which leaves the border to AddEdge. With a spacing of 1.8 that is 1.08 units.
            const bool isWithin = shape.Covers(at) && shape.Covers(at + Vector2(margin, 0)) &&
                                  shape.Covers(at - Vector2(margin, 0)) && shape.Covers(at + Vector2(0, margin)) &&
                                  shape.Covers(at - Vector2(0, margin));
            if (isWithin)
                Add(kinds, at, noise);
        }
}

void Grove::Prepare()
{
    for (const auto* list : {&kinds, &edgeKinds})
        for (const auto& kind : *list)
            _sprites->Prepare(_sprites->Find(kind.sprite.name), scale.y);
}

void Grove::Draw(DrawList& list, float pixelsPerUnit)
{
    constexpr float Pale = 0.35f, Pace = 3.6f; // of its opacity in a second
    if (!_isFilled)
        Fill();
    // A plant whose foot is out of view may still reach into it.
    const Rect seen = GetView().GetDrawn().Grown(_reach);
    const double seconds = _clocks->Get(Clock::Game);
    // Opacity moves by at most this much a frame: 0.06 at 60 frames a second, so turning pale
    // takes about 0.18 seconds. After a long time undrawn, the step is so large that plants take
    // their wanted opacity at once.
    const float fade = Pace * static_cast<float>(seconds - std::exchange(_drawnAt, seconds));
    const auto isLeftOf = [](const Plant& plant, float x) {
        return plant.at.x < x;
    };
    for (auto plant = std::lower_bound(_plants.begin(), _plants.end(), seen.min.x, isLeftOf);
         plant != _plants.end() && plant->at.x <= seen.max.x; ++plant)
    {
        if (plant->at.y < seen.min.y || plant->at.y > seen.max.y)
            continue;
        const float size = std::abs(plant->scale);
        const Rect& box = plant->sprite->GetBox();
        const bool isHiding = GetView().IsHidingSomebody(plant->at, {box.min * size, box.max * size});
        const float wanted = isHiding ? Pale : 1;
        plant->opacity += std::clamp(wanted - plant->opacity, -fade, fade);
        const float lean = sway > 0 ? sway * GetView().FindLean(plant->at, seconds) : 0;
        // Among things, each plant is sorted by its own foot rather than with the grove as a
        // whole.
        if (layer == DrawLayer::Things)
            list.SetOrder(OrderAt(plant->at.y));
        // A negative scale mirrors the x axis only. The lean shifts the y axis sideways, so the
        // top sways while the foot stays in place.
        PutSprite(list.AddQuads(1), plant->sprite->Show(pixelsPerUnit * size),
                  {{plant->scale, 0}, {lean * size, size}, plant->at}, Colour{1, 1, 1, plant->opacity});
    }
}
