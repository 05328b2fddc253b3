/*
 * Moves a cloud of particles and writes them as quads. SetUp must come before Play, which looks up
 * the sprites and resets the schedule. Each Step then ages the particles, drops the dead, emits
 * what is due, and notifies `stopped` once emission is over and the last particle has gone.
 * WriteCloud places all particles by one transform. It must suit the space they live in: the
 * emitter's own, or the world if isLeftBehind made Emit convert them.
 */
#include "engine/render/ParticleCloud.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/render/Sprites.hpp"

#include <limits>

void ParticleBurst::Describe(Fields<ParticleBurst>& fields)
{
    fields.Add<&ParticleBurst::at>("at", AtLeast(0));
    fields.Add<&ParticleBurst::count>("count", AtLeast(0));
    fields.Add<&ParticleBurst::interval>("interval", AtLeast(0));
}

void ParticleEffect::Describe(Fields<ParticleEffect>& fields)
{
    fields.Add<&ParticleEffect::sprites>("sprites", NotEmpty());
    fields.Add<&ParticleEffect::duration>("duration", AtLeast(0));
    fields.Add<&ParticleEffect::isLoop>("loop");
    fields.Add<&ParticleEffect::rate>("rate", AtLeast(0));
    fields.Add<&ParticleEffect::bursts>("bursts");
    fields.Add<&ParticleEffect::most>("most", AtLeast(0));
    fields.Add<&ParticleEffect::area>("area");
    fields.Add<&ParticleEffect::direction>("direction");
    fields.Add<&ParticleEffect::spread>("spread");
    fields.Add<&ParticleEffect::speed>("speed");
    fields.Add<&ParticleEffect::life>("life");
    fields.Add<&ParticleEffect::size>("size");
    fields.Add<&ParticleEffect::angle>("angle");
    fields.Add<&ParticleEffect::spin>("spin");
    fields.Add<&ParticleEffect::gravity>("gravity");
    fields.Add<&ParticleEffect::drag>("drag", AtLeast(0));
    fields.Add<&ParticleEffect::sizeOverLife>("sizeOverLife");
    fields.Add<&ParticleEffect::opacityOverLife>("opacityOverLife");
    fields.Add<&ParticleEffect::colour>("colour");
    fields.Add<&ParticleEffect::endColour>("endColour");
    fields.Add<&ParticleEffect::isLeftBehind>("leftBehind");
}

void ParticleCloud::SetUp(Sprites& sprites, const Clocks& clocks)
{
    _spriteSource = &sprites;
    _clocks = &clocks;
}

// Particles of an earlier run live on; only Halt clears them.
void ParticleCloud::Play()
{
    _sprites.clear();
    for (const SpriteName& sprite : effect.sprites)
        _sprites.push_back(&_spriteSource->Find(sprite.name));
    _nextBursts.clear();
    for (const ParticleBurst& burst : effect.bursts)
        _nextBursts.push_back(burst.at);
    _time = 0;
    _due = 0;
    // Without sprites nothing is emitted, and the cloud stops at the next Step that finds no
    // particles left.
    _isEmitting = !_sprites.empty();
    _isPlaying = true;
}

// Ends at once, without notifying `stopped`.
void ParticleCloud::Halt()
{
    _isEmitting = false;
    _isPlaying = false;
    _particles.clear();
}

void ParticleCloud::Step(const Affine& emitter)
{
    const float seconds = _clocks->GetDelta(isRealTime ? Clock::Frame : Clock::Game);
    if (!_isPlaying || seconds <= 0)
        return;
    // The old ones move before new ones are emitted, because Emit already moves each new one by
    // its own age.
    for (Particle& particle : _particles)
        Move(particle, seconds);
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (_isEmitting)
        EmitDue(seconds, emitter);
    if (_isEmitting || !_particles.empty())
        return;
    // Cleared before the listeners are told, so that one of them may call Play again.
    _isPlaying = false;
    stopped.Notify();
}

void ParticleCloud::EmitDue(float seconds, const Affine& emitter)
{
    constexpr float Never = std::numeric_limits<float>::infinity();
    if (_time == 0) // alike in every run, but not alike at two places
        _random.SetSeed(_clocks->GetFrame() * 1000003 + std::bit_cast<std::uint32_t>(emitter.at.x) * std::uint64_t{31} +
                        std::bit_cast<std::uint32_t>(emitter.at.y));
    const float end = effect.isLoop ? Never : effect.duration;
    // Cut at the end, so the last step emits only its share. Even with a duration of 0, bursts due
    // at 0 still go off in the first step.
    const float now = std::min(_time + seconds, end);
    // The fraction left over waits for the next step. At a rate of 10, a step of 0.25 seconds
    // makes 2.5 due: two particles, aged 0.15 and 0.05, and 0.5 kept.
    for (_due += (now - _time) * effect.rate; _due >= 1; --_due)
        Emit(emitter, (_due - 1) / effect.rate);
    for (std::size_t i = 0; i < std::min(_nextBursts.size(), effect.bursts.size()); ++i)
    {
        const ParticleBurst& burst = effect.bursts[i];
        // A burst without an interval repeats once per duration in a loop. Otherwise its next time
        // becomes infinite, so it goes off once.
        const float interval = burst.interval > 0 ? burst.interval : effect.isLoop ? effect.duration : Never;
        // The lower limit keeps this loop finite when a looping effect has a duration of 0.
        for (; _nextBursts[i] <= now; _nextBursts[i] += std::max(interval, 0.01f))
            for (int particle = 0; particle < burst.count; ++particle)
                Emit(emitter, now - _nextBursts[i]);
    }
    _time = now;
    _isEmitting = _isEmitting && _time < end;
}

// `age`: how long ago within this frame it began, so that a stream is even at any frame rate.
void ParticleCloud::Emit(const Affine& emitter, float age)
{
    // At the limit, new particles are skipped, not put off. A negative limit counts as 0.
    if (_particles.size() >= static_cast<std::size_t>(std::max(effect.most, 0)))
        return;
    const auto draw = [this](Vector2 range) {
        return _random.Number(range.x, range.y);
    };
    const float direction = effect.direction + _random.Number(-0.5f, 0.5f) * effect.spread;
    // Braces evaluate from left to right, so the order of the random draws is fixed; moving one
    // changes what each seed gives.
    Particle particle{_random.InUnitCircle() * effect.area,
                      Rotated({draw(effect.speed), 0}, direction),
                      0,
                      draw(effect.life),
                      draw(effect.size),
                      draw(effect.angle),
                      draw(effect.spin),
                      *_random.Pick(_sprites)};
    // Place, velocity and size are taken over from the emitter now, so its later movement no
    // longer carries the particle along.
    if (effect.isLeftBehind)
    {
        particle.at = emitter * particle.at;
        particle.velocity = emitter.Turn(particle.velocity);
        particle.size *= glm::length(emitter.y);
    }
    Move(particle, age);
    // One that would already be dead is not added. This also keeps out a life of 0, by which
    // WriteCloud would divide.
    if (particle.age < particle.life)
        _particles.push_back(particle);
}

void ParticleCloud::Move(Particle& particle, float seconds) const
{
    particle.age += seconds;
    // Dividing instead of subtracting means that drag can never reverse the motion, however long
    // the step. A drag of 2 over 0.5 seconds halves the velocity.
    particle.velocity = (particle.velocity + effect.gravity * seconds) / (1 + effect.drag * seconds);
    particle.at += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
}

Rect ParticleCloud::GetCloudBounds() const
{
    if (_particles.empty())
        return {};
    Rect bounds{_particles[0].at, _particles[0].at};
    for (const Particle& particle : _particles)
    {
        const Rect& box = particle.sprite->GetBox();
        // The distance from the pivot to the farthest possible corner, so it holds at any angle.
        const float reach = glm::length(glm::max(glm::abs(box.min), glm::abs(box.max))) * particle.size;
        bounds = bounds.Joined(Rect{particle.at, particle.at}.Grown(reach));
    }
    return bounds;
}

// Needs four vertices in `quads` for each particle.
void ParticleCloud::WriteCloud(std::span<Vertex> quads, const Affine& place, float fineness) const
{
    const auto over = [](const Curve& curve, float part) {
        // A curve without points leaves the value unchanged.
        return curve.GetPoints().empty() ? 1.0f : curve.Evaluate(part);
    };
    const float finest = fineness * std::max(effect.size.x, effect.size.y); // one picture serves a whole life
    for (std::size_t i = 0; i < _particles.size(); ++i)
    {
        const Particle& particle = _particles[i];
        const float part = particle.age / particle.life;
        Colour colour = effect.endColour ? Mix(effect.colour, *effect.endColour, part) : effect.colour;
        colour.a *= over(effect.opacityOverLife, part);
        const Vector2 scale(particle.size * over(effect.sizeOverLife, part));
        PutSprite(quads.subspan(i * 4, 4), particle.sprite->Show(finest),
                  place * Affine::From(particle.at, particle.angle, scale), colour);
    }
}
