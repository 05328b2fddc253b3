#include "engine/render/Trail.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void Trail::Describe(Fields<Trail>& fields)
{
    fields.Add<&Trail::seconds>("seconds", AtLeast(0));
    fields.Add<&Trail::width>("width", AtLeast(0));
    fields.Add<&Trail::endWidth>("endWidth", AtLeast(0));
    fields.Add<&Trail::colour>("colour");
    fields.Add<&Trail::endColour>("endColour");
}

void Trail::OnEnable()
{
    WorldGraphic::OnEnable();
    Clear();
}

void Trail::LateUpdate()
{
    const double now = _clocks->Get(Clock::Game);
    const Vector2 at = GetObject().GetPosition();
    if (_places.empty() || _places.back().at != at)
        _places.push_back({at, now});
    while (!_places.empty() && _places.front().time < now - seconds)
        _places.pop_front();
}

Rect Trail::GetBounds() const
{
    const Vector2 at = GetObject().GetPosition();
    Rect bounds{at, at};
    for (const Place& place : _places)
        bounds = bounds.Joined({place.at, place.at});
    return bounds.Grown(std::max(width, endWidth));
}

void Trail::Draw(DrawList& list, float pixelsPerUnit)
{
    if (_places.size() < 2 || seconds <= 0)
        return;
    const double now = _clocks->Get(Clock::Game);
    _ribbon.clear();
    for (const Place& place : _places)
    {
        const float age = std::min(static_cast<float>(now - place.time) / seconds, 1.0f);
        _ribbon.push_back({place.at, Mix(width, endWidth, age), Mix(colour, endColour, age)});
    }
    FindSides(_ribbon, false);
    AddRibbon(list, _ribbon, false, _pages->GetWhite(), 1 / pixelsPerUnit);
}
