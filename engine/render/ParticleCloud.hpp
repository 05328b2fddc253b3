// Plays one effect of particles: what ParticleSystem in the world and UiParticles on the screen have in common.
//
//     dust.Play();
//     dust.StopEmitting();                                          // what is in the air plays out
//     dust.stopped.AddListener<&DustCloud::ReturnToPool>(this);     // all of it has gone
#pragma once

#include "engine/base/Random.hpp"
#include "engine/base/Signal.hpp"
#include "engine/render/ParticleEffect.hpp"
#include "engine/render/Vertex.hpp"

#include <span>

class Clocks;
class Sprite;
class Sprites;

class ParticleCloud
{
public:
    ParticleEffect effect; // may be changed while it plays
    bool playsWhenEnabled = true;
    bool isRealTime = false; // goes on while the game stands still
    Signal<> stopped;

    // From the beginning; what is in the air stays there.
    void Play();
    void StopEmitting() { _isEmitting = false; }
    void ClearParticles() { _particles.clear(); }

    bool IsEmitting() const { return _isEmitting; }
    bool IsPlaying() const { return _isPlaying; }
    std::size_t CountParticles() const { return _particles.size(); }

protected:
    void SetUp(Sprites& sprites, const Clocks& clocks);
    void Halt(); // without a notice
    // Once a frame while it plays. Ends with the notice, in which this may be destroyed.
    void Step(const Affine& emitter);

    // Around all of them, and their quads: in the world, or in the emitter's space if they move along with it.
    // `fineness` is as for Sprite::Show.
    Rect GetCloudBounds() const;
    void WriteCloud(std::span<Vertex> quads, const Affine& place, float fineness) const;

private:
    struct Particle
    {
        Vector2 at, velocity;
        float age, life, size, angle, spin;
        Sprite* sprite;
    };

    void EmitDue(float seconds, const Affine& emitter);
    void Emit(const Affine& emitter, float age);
    void Move(Particle& particle, float seconds) const;

    Sprites* _spriteSource = nullptr;
    const Clocks* _clocks = nullptr;
    std::vector<Particle> _particles;
    std::vector<Sprite*> _sprites;
    std::vector<float> _nextBursts;
    Random _random{1};
    float _time = 0; // since Play
    float _due = 0;  // particles that the rate owes
    bool _isEmitting = false;
    bool _isPlaying = false;
};
