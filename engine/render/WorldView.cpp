#include "engine/render/WorldView.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/DrawGroup.hpp"
#include "engine/render/Sprite.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
// The box of that size around a place, moved so that it stays within the limits. A land smaller than the screen is
// shown from its middle.
Rect Within(const Rect& limits, Vector2 centre, Vector2 size)
{
    if (!limits.IsEmpty())
        for (int axis = 0; axis < 2; ++axis)
        {
            const float least = limits.min[axis] + size[axis] / 2, most = limits.max[axis] - size[axis] / 2;
            centre[axis] = least > most ? limits.GetCentre()[axis] : std::clamp(centre[axis], least, most);
        }
    return Rect::Around(centre, size);
}
} // namespace

void WorldView::Update()
{
    const Vector2 screen = glm::max(_display->GetSize(), Vector2(1));
    const float height = _camera ? std::max(_camera->height, 0.1f) : 11.25f;
    _pixelsPerUnit = screen.y / height;
    if (_camera && _camera->width > 0)
        _pixelsPerUnit = std::min(_pixelsPerUnit, screen.x / _camera->width);
    const Vector2 centre = _camera ? _camera->GetObject().GetPosition() : _shown.GetCentre();
    _shown = Within(_camera ? _camera->limits : Rect(), centre, screen / _pixelsPerUnit);
    _shown = {_shown.min + _push, _shown.max + _push};
    _push = Vector2(0);
    _shownFlash = std::exchange(_flash, Colour{1, 1, 1, 0});
}

// Apart from the rest, which is small enough to become part of its callers' loops.
[[gnu::noinline]] static bool IsWithinReach(const Affine& place, float reach, const Rect& shown)
{
    const float stretch = std::max(glm::dot(place.x, place.x), glm::dot(place.y, place.y));
    const Vector2 beyond = place.at - glm::clamp(place.at, shown.min, shown.max);
    return glm::dot(beyond, beyond) <= reach * reach * stretch;
}

inline bool WorldView::Entry::IsSeenIn(const Rect& area) const
{
    if (reach < 0)
        return graphic->GetBounds().Overlaps(area);
    const Affine& place = object->GetAffine();
    return area.Contains(place.at) || IsWithinReach(place, reach, area);
}

// How far down the screen something stands.
inline std::uint64_t DepthOf(float height)
{
    // Land within 128 units of the origin differs in two bytes only, which is quick to sort.
    constexpr float StepsPerUnit = 256, Range = 1 << 24, Middle = Range / 2 + (1 << 15);
    const auto steps = static_cast<std::int32_t>(std::clamp(Middle - height * StepsPerUnit, 0.0f, Range - 1));
    return static_cast<std::uint64_t>(steps) << 32;
}

// From the highest bits down: the layer, how far down the screen it stands, its place in its group.
inline std::uint64_t WorldView::Entry::FindOrder() const
{
    return isStanding ? order | DepthOf(foot->GetPosition().y + feet) : order;
}

std::uint64_t WorldGraphic::OrderAt(float height)
{
    constexpr std::uint64_t NoGroup = std::uint64_t{128} << 24;
    return OrderOf(DrawLayer::Things) | DepthOf(height) | NoGroup;
}

std::uint64_t WorldView::GetOrderOfWriting()
{
    return WorldGraphic::OrderOf(DrawLayer::Things) - 1;
}

std::size_t WorldView::AddSeen(DrawList& list, const Rect& shown, float pixelsPerUnit)
{
    _drawn = shown;
    std::size_t count = 0;
    for (const Entry& entry : _graphics)
    {
        if (!entry.IsSeenIn(shown))
            continue;
        list.SetOrder(entry.FindOrder());
        if (entry.sprite)
        {
            const Affine& place = entry.object->GetAffine();
            PutSprite(list.AddQuads(1), entry.sprite->Show(pixelsPerUnit * place.FindStretch()), place, entry.colour,
                      entry.effect);
        }
        else
        {
            entry.graphic->Draw(list, pixelsPerUnit);
            list.SetMaterial(nullptr);
        }
        ++count;
    }
    return count;
}

float WorldView::FindLean(Vector2 at, double seconds) const
{
    // Gusts run over the land from left to right.
    const auto time = static_cast<float>(std::fmod(seconds, 1000 * Pi));
    float lean =
        0.05f * std::sin(time * 1.6f - at.x * 0.5f + at.y * 0.2f) + 0.03f * std::sin(time * 3.4f - at.x * 1.3f);
    for (const Stirrer* stirrer : _stirrers)
    {
        const Vector2 away = at - stirrer->GetObject().GetPosition();
        const float nearness = 1 - glm::length(away) / stirrer->radius;
        if (nearness > 0)
            lean += std::clamp(away.x * 4, -1.0f, 1.0f) * std::min(nearness * 1.5f, 0.8f);
    }
    return lean;
}

bool WorldView::IsHidingSomebody(Vector2 at, const Rect& box) const
{
    constexpr float Head = 1.2f, HalfBody = 0.3f;
    return std::any_of(_stirrers.begin(), _stirrers.end(), [&](const Stirrer* stirrer) {
        const Vector2 from = stirrer->GetObject().GetPosition() - at;
        return from.y > 0 && from.y + Head < box.max.y && from.x > box.min.x - HalfBody &&
               from.x < box.max.x + HalfBody;
    });
}

// What lies around the screen, a part of it in each frame.
void WorldView::PrepareNear()
{
    constexpr std::size_t Turns = 16;
    const Rect soon = _shown.Grown(_shown.GetWidth() * 0.7f);
    _turn = (_turn + 1) % Turns;
    for (std::size_t i = _turn; i < _graphics.size(); i += Turns)
        if (const bool isNear = _graphics[i].IsSeenIn(soon); isNear != std::exchange(_graphics[i].isNear, isNear))
            if (isNear)
                _graphics[i].graphic->Prepare();
}

void WorldView::Draw(DrawList& list)
{
    PrepareNear();
    list.SetClip(std::nullopt);
    _drawnCount = AddSeen(list, _shown, _pixelsPerUnit);
    if (_shownFlash.a > 0)
    {
        const Vector2 corners[] = {_shown.min, {_shown.min.x, _shown.max.y}, _shown.max, {_shown.max.x, _shown.min.y}};
        list.SetOrder(~std::uint64_t{0});
        const auto quad = list.AddQuads(1);
        for (std::size_t i = 0; i < 4; ++i)
            quad[i] = {corners[i], _pages->GetWhite(), _shownFlash};
    }
}

// --- cameras

void Camera::OnEnable()
{
    _view->_cameras.push_back(this);
    _view->_camera = this;
}

void Camera::OnDisable()
{
    std::erase(_view->_cameras, this);
    _view->_camera = _view->_cameras.empty() ? nullptr : _view->_cameras.back();
}

void Camera::Describe(Fields<Camera>& fields)
{
    fields.Add<&Camera::height>("height", AtLeast(0.1));
    fields.Add<&Camera::width>("width", AtLeast(0));
    fields.Add<&Camera::limits>("limits");
}

void Stirrer::OnEnable()
{
    _view->_stirrers.push_back(this);
}

void Stirrer::OnDisable()
{
    std::erase(_view->_stirrers, this);
}

void Stirrer::Describe(Fields<Stirrer>& fields)
{
    fields.Add<&Stirrer::radius>("radius", AtLeast(0.1));
}

// --- graphics

void WorldGraphic::OnEnable()
{
    _place = _view->_graphics.size();
    _view->_graphics.push_back({.graphic = this, .object = &GetObject(), .reach = _reach});
    FindOrder();
}

void WorldGraphic::OnDisable()
{
    auto& graphics = _view->_graphics;
    graphics[_place] = graphics.back();
    graphics[_place].graphic->_place = _place;
    graphics.pop_back();
}

void WorldGraphic::OnParentChanged()
{
    if (IsRunning())
        FindOrder();
}

void WorldGraphic::SetLayer(DrawLayer itsLayer)
{
    layer = itsLayer;
    if (IsRunning())
        FindOrder();
}

void WorldGraphic::SetReach(float reach)
{
    _reach = reach;
    if (IsRunning())
        _view->_graphics[_place].reach = reach;
}

void WorldGraphic::ShowSprite(Sprite* sprite, ByteColour colour, ByteColour effect)
{
    WorldView::Entry& entry = _view->_graphics[_place];
    entry.sprite = sprite;
    entry.colour = colour;
    entry.effect = effect;
}

void WorldGraphic::FindOrder()
{
    // The outermost group decides the height; the orders within follow it, outer ones first.
    const auto inOrder = [](int order) {
        return static_cast<std::uint32_t>(std::clamp(order, -128, 127) + 128);
    };
    std::uint32_t place = inOrder(order) << 24;
    const DrawGroup* outermost = nullptr;
    for (GameObject* object = &GetObject(); object; object = object->GetParent())
        if (const auto* const group = object->Find<DrawGroup>())
        {
            if (outermost)
                place = place >> 8 | inOrder(outermost->order) << 24;
            outermost = group;
        }
    WorldView::Entry& entry = _view->_graphics[_place];
    entry.foot = outermost ? &outermost->GetObject() : &GetObject();
    entry.feet = outermost ? outermost->feet : feet;
    entry.order = OrderOf(layer) | place;
    entry.isStanding = layer == DrawLayer::Things;
}

void WorldGraphic::Describe(Fields<WorldGraphic>& fields)
{
    fields.Add<&WorldGraphic::layer>("layer");
    fields.Add<&WorldGraphic::order>("order");
    fields.Add<&WorldGraphic::feet>("feet");
}

void DrawGroup::Describe(Fields<DrawGroup>& fields)
{
    fields.Add<&DrawGroup::order>("order");
    fields.Add<&DrawGroup::feet>("feet");
}
