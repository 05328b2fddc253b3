#include "engine/motion/Figure.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/LogOnce.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
constexpr Colour FarTint{0.74f, 0.68f, 0.76f, 1};
constexpr PartPose Rest{};
constexpr float HalfTurned = 0.45f; // the least of its width that shows while it turns round

// Moves towards the target, at most so far.
float Approach(float value, float target, float step)
{
    return value + std::clamp(target - value, -step, step);
}
} // namespace

void Figure::Describe(Fields<Figure>& fields)
{
    fields.Add<&Figure::_kind>("figure");
    fields.Add<&Figure::_worn>("wears");
    fields.Add<&Figure::_carried>("carries");
    fields.Add<&Figure::_hasShadow>("shadow");
    fields.Add<&Figure::_looksLeft>("looksLeft");
    fields.Add<&Figure::colour>("colour");
}

void Figure::Awake()
{
    _facing = _looksLeft ? -1 : 1;
    SetKind(std::exchange(_kind.name, ""));
}

void Figure::Start()
{
    _animator = GetObject().FindInParents<Animator>(Search::All);
}

void Figure::OnParentChanged()
{
    WorldGraphic::OnParentChanged();
    _animator = GetObject().FindInParents<Animator>(Search::All);
}

// --- what it consists of

void Figure::SetKind(std::string_view kind)
{
    if (kind == _kind.name)
        return;
    _kind.name = kind;
    const FigureShape* shape = _shapes->Find(kind);
    if (!shape)
    {
        Log::WarningOnce("There is no figure \"{}\". Add it to figures.json.", kind);
        static const FigureShape Nothing;
        shape = &Nothing;
    }
    _side = shape;
    ShowShape(*shape);
    VisitDrawings([](Sprite&, float) {}); // reads them
}

// Also what it looks like from other sides: that is painted before it turns.
void Figure::VisitDrawings(FunctionRef<void(Sprite&, float scale)> visit)
{
    for (const FigureShape* const view : {_side, _side ? _side->front : nullptr, _side ? _side->back : nullptr})
        if (view)
            for (const FigureShape::Part& part : view->parts)
                if (!part.sprite.name.empty())
                    visit(_sprites->Find(part.sprite.name), view->scale);
}

void Figure::Prepare()
{
    VisitDrawings([this](Sprite& sprite, float scale) { _sprites->Prepare(sprite, scale); });
}

void Figure::ShowShape(const FigureShape& shape)
{
    if (_shape == &shape)
        return;
    _shape = &shape;
    _parts.assign(shape.parts.size(), {});
    Dress();
    if (_animator)
        _animator->ForgetParts();

    _root = Affine::From({0, 0}, 0, Vector2(shape.scale));
    _box = Rect();
    for (const int i : shape.parentsFirst)
    {
        Part& part = _parts[static_cast<std::size_t>(i)];
        part.place = PlacePart(static_cast<std::size_t>(i), Rest);
        if (part.own)
            _box = _box.Joined({part.place * part.own->GetBox().min, part.place * part.own->GetBox().max});
    }
    const float reach = std::max(_box.GetWidth(), _box.GetHeight());
    _box = Rect{{-reach, _box.min.y}, {reach, _box.max.y}}.Grown(reach * 0.3f); // it turns, falls and jumps
    SetReach(glm::length(glm::max(glm::abs(_box.min), glm::abs(_box.max))));
}

// What it wears there, as seen from this side, or what it was drawn with.
const std::string& Figure::FindSprite(const std::string& part, const std::string& drawn) const
{
    for (const auto& [start, worn] : _worn)
        if (part.starts_with(start) && (part.size() == start.size() || part[start.size()] == '-'))
        {
            const auto behind = _wornBehind.find(start);
            return _shape == _side->back && behind != _wornBehind.end() ? behind->second : worn.name;
        }
    return drawn;
}

void Figure::Dress()
{
    for (std::size_t i = 0; i < _parts.size(); ++i)
    {
        const std::string& address = FindSprite(_shape->parts[i].name, _shape->parts[i].sprite.name);
        _parts[i].own = _parts[i].shown = address.empty() ? nullptr : &_sprites->Find(address);
        _parts[i].swapped = nullptr;
    }
}

void Figure::Wear(const std::string& part, std::string_view address, std::string_view fromBehind)
{
    _worn[part].name = address;
    _wornBehind[part] = fromBehind.empty() ? address : fromBehind;
    Dress();
}

void Figure::TakeOff(const std::string& part)
{
    if (_worn.erase(part))
        Dress();
}

int Figure::FindPart(std::string_view name)
{
    const int place = _shape->Find(name);
    return name == "root" ? 0 : place < 0 ? -1 : place + 1;
}

void Figure::SwapSprite(int part, const std::string* address)
{
    if (part < 1)
        return;
    Part& swapped = _parts[static_cast<std::size_t>(part - 1)];
    if (swapped.swapped == address)
        return;
    swapped.swapped = address;
    std::string_view shown = address ? std::string_view(*address) : std::string_view();
    if (shown.starts_with('@')) // something it carries
    {
        const auto carried = _carried.find(shown.substr(1));
        shown = carried == _carried.end() ? std::string_view() : carried->second.name;
    }
    swapped.shown = shown.empty() ? (address ? nullptr : swapped.own) : &_sprites->Find(shown);
}

// --- where it looks

void Figure::SetHeading(Vector2 direction)
{
    const float length = glm::length(direction);
    _hasHeading = length > 1e-4f;
    if (!_hasHeading)
        return;
    if (std::abs(direction.x) > length * 0.05f)
        _looksLeft = direction.x < 0;
    _depth = direction.y / length;
    ChooseView();
}

void Figure::ChooseView()
{
    // It keeps a view a little longer than it takes to get it, so that it does not flicker on the diagonal.
    const float enough = _shape == _side ? 0.85f : 0.7f;
    const FigureShape* const view = _depth > enough ? _side->back : _depth < -enough ? _side->front : _side;
    if (const FigureShape& next = view ? *view : *_side; &next != _shape)
    {
        ShowShape(next);
        _facing = _looksLeft ? -HalfTurned : HalfTurned;
    }
}

// Turning round takes a moment, as a paper figure does; a start leaves the head behind and a stop throws it forward.
void Figure::FollowMovement()
{
    const double now = _clocks->Get(Clock::Game);
    const Vector2 position = GetObject().GetPosition();
    const float delta = static_cast<float>(now - _movedAt);
    if (delta <= 0)
        return;
    const float target = _looksLeft ? -1.0f : 1.0f;
    const bool isAnew = _movedAt < 0 || delta > 0.25f;
    const Vector2 velocity = isAnew ? Vector2(0) : (position - _lastPosition) / delta;
    if (isAnew || glm::length(velocity) > 40) // it was not seen for a while, or was put elsewhere
    {
        _facing = target;
        _shownDepth = _depth;
        _velocity = Vector2(0);
        _lean = _leanSpeed = 0;
    }
    else
    {
        constexpr float Stiffness = 130, Damping = 11, Weight = 0.28f, LongestStep = 0.03f;
        const float step = std::min(delta, LongestStep);
        _facing = Approach(_facing, target, delta * 14);
        _shownDepth = Approach(_shownDepth, _depth, delta * 6);
        const Vector2 before = _velocity;
        _velocity = Mix(before, velocity, std::min(delta * 20, 1.0f));
        _leanSpeed -= (_velocity.x - before.x) * Weight;
        _leanSpeed -= (_lean * Stiffness + _leanSpeed * Damping) * step;
        _lean = std::clamp(_lean + _leanSpeed * step, -0.25f, 0.25f);
    }
    _movedAt = now;
    _lastPosition = position;
    if (!_hasHeading)
    {
        constexpr float Strolling = 0.4f; // slower ones show their side
        const float speed = glm::length(_velocity);
        _depth = speed > Strolling ? _velocity.y / speed : 0;
        ChooseView();
    }
    if (isAnew) // nobody saw it turn
        _facing = target;
}

// --- its parts

Affine Figure::PlaceRoot(const PartPose& pose) const
{
    // Seen from the side only, a figure that goes away from us or comes nearer is foreshortened.
    const float narrow = _shape == _side ? 1 - 0.2f * _shownDepth * _shownDepth : 1;
    const float width = std::max(std::abs(_facing), HalfTurned);
    const float turned = _shape == _side && _facing < 0 ? -width : width;
    const Affine& ground = GetObject().GetAffine();
    const Affine leaning{{1, 0}, {ground.x.x < 0 ? -_lean : _lean, 1}, {0, 0}};
    const Affine facing{{turned * narrow * _shape->scale, 0}, {0, _shape->scale}, {0, 0}};
    return ground * leaning * facing *
           Affine::From({pose[PoseX], pose[PoseY]}, pose[PoseTurn], {1 + pose[PoseWidth], 1 + pose[PoseHeight]});
}

Affine Figure::PlacePart(std::size_t place, const PartPose& pose) const
{
    const FigureShape::Part& part = _shape->parts[place];
    const Affine& parent = part.parentPlace < 0 ? _root : _parts[static_cast<std::size_t>(part.parentPlace)].place;
    if (_shape != _side)
        return PlaceAhead(part, parent, pose);
    const float looking = part.name == "head" ? _shownDepth * 9 : 0; // it looks where it goes
    return parent * Affine::From(part.joint + Vector2(pose[PoseX], pose[PoseY]), part.turn + pose[PoseTurn] + looking,
                                 {1 + pose[PoseWidth], 1 + pose[PoseHeight]});
}

// From the front and from behind, what swings ahead and back comes nearer and goes away instead.
Affine Figure::PlaceAhead(const FigureShape::Part& part, const Affine& parent, const PartPose& pose) const
{
    const Vector2 at = part.joint + Vector2(pose[PoseX] * 0.2f, pose[PoseY]);
    Vector2 scale{1 + pose[PoseWidth], 1 + pose[PoseHeight]};
    if (!part.isLimb)
    {
        // The others just nod. What a hand holds is as large as ever, however the arm is foreshortened.
        const Affine nodding = Affine::From(at, part.turn + pose[PoseTurn] * 0.3f, scale);
        const bool isHeld = part.parentPlace >= 0 && _shape->parts[static_cast<std::size_t>(part.parentPlace)].isLimb;
        return isHeld ? Affine{_root.x, _root.y, parent * at} * Affine{nodding.x, nodding.y, {0, 0}} : parent * nodding;
    }
    const float c = std::cos(ToRadians(pose[PoseTurn])), s = std::sin(ToRadians(pose[PoseTurn]));
    const float towards = _shape == _side->front ? 0.4f : -0.4f; // nearer ones look longer
    scale.y *= c + towards * s;
    const float aside = (1 - c) * (part.joint.x < 0 ? 25.0f : -25.0f); // raised arms leave the face free
    return parent * Affine::From(at, part.turn + aside, scale);
}

void Figure::PlaceParts()
{
    FollowMovement();
    const std::span<const PartPose> pose = _animator ? _animator->ComputePose(*this) : std::span<const PartPose>();
    const auto poseOf = [&](std::size_t place) -> const PartPose& {
        return place < pose.size() ? pose[place] : Rest;
    };
    _root = PlaceRoot(poseOf(0));
    _height = poseOf(0)[PoseY];
    for (const int i : _shape->parentsFirst)
    {
        const auto place = static_cast<std::size_t>(i);
        _parts[place].place = PlacePart(place, poseOf(place + 1));
        _parts[place].opacity = (1 - poseOf(0)[PoseFade]) * (1 - poseOf(place + 1)[PoseFade]);
    }
}

Vector2 Figure::GetPoint(std::string_view part, Vector2 offset)
{
    PlaceParts();
    int place = _shape->Find(part);
    for (std::size_t i = 0; i < _parts.size() && place < 0; ++i)
        if (_shape->parts[i].name.ends_with(part))
            place = static_cast<int>(i);
    return place < 0 ? GetObject().ToWorld(_box.GetCentre()) : _parts[static_cast<std::size_t>(place)].place * offset;
}

// --- drawing

Rect Figure::GetBounds() const
{
    const Affine& place = GetObject().GetAffine();
    const Vector2 centre = place * _box.GetCentre(), half = _box.GetSize() * 0.5f;
    const Vector2 reach = glm::abs(place.x) * half.x + glm::abs(place.y) * half.y;
    return {centre - reach, centre + reach};
}

void Figure::Draw(DrawList& list, float pixelsPerUnit)
{
    PlaceParts();
    const float fineness = pixelsPerUnit * glm::length(GetObject().GetAffine().y) * _shape->scale;
    const ByteColour effect(Colour{addColour.r, addColour.g, addColour.b, 0});
    for (std::size_t i = 0; i < _parts.size(); ++i)
    {
        const Part& part = _parts[i];
        if (!part.shown || colour.a * part.opacity <= 0)
            continue;
        Colour tint = _shape->parts[i].isFar ? colour * FarTint : colour;
        tint.a *= part.opacity;
        PutSprite(list.AddQuads(1), part.shown->Show(fineness), part.place, tint, effect);
    }
    if (_hasShadow)
        DrawShadow(list, fineness);
}

// As wide as its body, and smaller the higher it is above the ground.
void Figure::DrawShadow(DrawList& list, float fineness) const
{
    const int body = _shape->Find("body");
    const Sprite* const drawn = body < 0 ? nullptr : _parts[static_cast<std::size_t>(body)].own;
    if (!drawn)
        return;
    const GroundShadow& look = GetView().GetShadow();
    Sprite& shadow = _sprites->Find(look.sprite.name);
    const float width = drawn->GetBox().GetWidth() * look.width / shadow.GetBox().GetWidth();
    const float size = width * _shape->scale / (1 + std::max(_height, 0.0f));
    Affine ground = GetObject().GetAffine();
    ground.at.x = _parts[static_cast<std::size_t>(body)].place.at.x;
    list.SetOrder(OrderOf(DrawLayer::Flat));
    PutSprite(list.AddQuads(1), shadow.Show(fineness * size),
              ground * Affine::From({0, 0}, 0, {size, size * look.flatness}),
              look.colour.WithOpacity(look.colour.a * colour.a * _parts[static_cast<std::size_t>(body)].opacity));
}
