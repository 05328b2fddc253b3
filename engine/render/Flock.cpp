#include "engine/render/Flock.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/PlaceNoise.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
constexpr float FlightSpeed = 6, FlightReach = 16;
constexpr double FlightSeconds = 3, AwaySeconds = 12;
} // namespace

void Flock::Describe(Fields<Flock>& fields)
{
    fields.Add<&Flock::count>("count", AtLeast(1));
    fields.Add<&Flock::radius>("radius", AtLeast(0));
    fields.Add<&Flock::sitting>("sitting");
    fields.Add<&Flock::wingsUp>("wingsUp");
    fields.Add<&Flock::wingsDown>("wingsDown");
    fields.Add<&Flock::flaps>("flaps");
    fields.Add<&Flock::wandering>("wandering");
    fields.Add<&Flock::shyness>("shyness", AtLeast(0));
    fields.Add<&Flock::scale>("scale");
    fields.Add<&Flock::seed>("seed");
}

void Flock::Start()
{
    _sitting = sitting.name.empty() ? nullptr : &_sprites->Find(sitting.name);
    _wingsUp = &_sprites->Find(wingsUp.name);
    _wingsDown = &_sprites->Find(wingsDown.name);
    _members.clear();
    const Vector2 place = GetObject().GetPosition();
    for (int i = 0; i < count; ++i)
    {
        PlaceNoise noise(static_cast<int>(place.x * 8) + i, static_cast<int>(place.y * 8), seed);
        Member& member = _members.emplace_back();
        member.home = Rotated({radius * std::sqrt(noise.Next()), 0}, 360 * noise.Next()) * Vector2(1, 0.7f);
        member.scale = Mix(scale.x, scale.y, noise.Next());
        member.phase = 100 * noise.Next();
    }
}

void Flock::Prepare()
{
    for (Sprite* const sprite : {_sitting, _wingsUp, _wingsDown})
        if (sprite)
            _sprites->Prepare(*sprite, scale.y);
}

Rect Flock::GetBounds() const
{
    return Rect::Around(GetObject().GetPosition(), Vector2(2 * (radius + FlightReach)));
}

void Flock::Update()
{
    if (!GetBounds().Overlaps(GetView().GetShown()))
        return;
    const double now = _clocks->Get(Clock::Game);
    for (Member& member : _members)
    {
        const Vector2 home = GetObject().GetPosition() + member.home;
        if (member.startled >= 0)
        {
            if (now - member.startled > AwaySeconds && !GetView().GetShown().Grown(1).Contains(home))
                member.startled = -1;
            continue;
        }
        for (const Stirrer* stirrer : GetView().GetStirrers())
        {
            const Vector2 away = home - stirrer->GetObject().GetPosition();
            // Not all at once.
            if (glm::length(away) < shyness * (0.7f + 0.3f * std::sin(member.phase)))
            {
                member.startled = now;
                member.away = Normalised(Normalised(away) + Vector2(0.3f * std::cos(member.phase), 0.9f));
            }
        }
    }
}

Vector2 Flock::FindPlace(const Member& member, double now, bool& isMirrored) const
{
    const Vector2 home = GetObject().GetPosition() + member.home;
    if (member.startled >= 0)
    {
        const auto seconds = static_cast<float>(now - member.startled);
        isMirrored = member.away.x < 0;
        return home + member.away * (FlightSpeed * seconds * std::min(1.0f, 0.4f + seconds));
    }
    // Round and round, never quite the same way.
    const float pace = wandering / std::max(radius, 0.5f);
    const float turn = static_cast<float>(std::fmod(now, 10000.0)) * pace + member.phase;
    isMirrored = std::sin(turn) + 0.8f * std::sin(turn * 1.7f) > 0;
    const float reach = _sitting ? 0.5f : 0.8f;
    return home + Vector2(std::cos(turn) + 0.47f * std::cos(turn * 1.7f), 0.5f * std::sin(turn * 1.3f)) * reach;
}

void Flock::Draw(DrawList& list, float pixelsPerUnit)
{
    const double now = _clocks->Get(Clock::Game);
    for (const Member& member : _members)
    {
        const bool isFlying = member.startled >= 0 || !_sitting;
        if (member.startled >= 0 && now - member.startled > FlightSeconds)
            continue;
        bool isMirrored = false;
        const Vector2 at = FindPlace(member, now, isMirrored);
        const double beat = std::fmod(now * flaps + member.phase, 1000.0);
        Sprite& sprite = !isFlying ? *_sitting : beat - std::floor(beat) < 0.5 ? *_wingsUp : *_wingsDown;
        const float size = member.scale;
        // Drawn once only, wings are seen to close by their width.
        const bool isFluttering = isFlying && _wingsUp == _wingsDown;
        const float width = isFluttering ? size * (0.65f + 0.35f * std::cos(static_cast<float>(beat) * 2 * Pi)) : size;
        list.SetOrder(isFlying ? OrderOf(DrawLayer::Air) : OrderAt(at.y));
        PutSprite(list.AddQuads(1), sprite.Show(pixelsPerUnit * size),
                  {{isMirrored ? -width : width, 0}, {0, size}, at});
    }
}
