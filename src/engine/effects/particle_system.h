#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/effects/effect_renderer.h"
#include "engine/effects/emitter_shape.h"
#include "engine/effects/float_range.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"

namespace engine {

/// Position, velocity and size are in its system's `Space`.
struct Particle {
    Vector3 Position;
    Vector3 Velocity;
    Color Tint;
    float Size = 1;
    float Rotation = 0;  ///< Degrees clockwise.
    float Spin = 0;
    float Age = 0;
    float Lifetime = 1;
};

/// What one emitted particle gets in place of its system's own choices.
struct ParticleOverrides {
    std::optional<Vector3> Position;
    std::optional<Vector3> Velocity;
    std::optional<Color> Tint;
    std::optional<float> Size;
    std::optional<float> Lifetime;
};

struct ParticleBurst {
    DESCRIBED(ParticleBurst);

    int Count = 0;
    float Time = 0;  ///< Into each round of the system's `Duration`.
};

enum class ParticleSpace {
    Local,  ///< Particles move with the system.
    World,  ///< They stay behind.
};
DESCRIBED_ENUM(ParticleSpace);

enum class ParticleFacing {
    Camera,
    Stretched,  ///< Drawn out behind itself along its velocity; the picture's right side leads.
    Flat,       ///< In the system's xz plane.
    Upright,    ///< In the system's xy plane.
};
DESCRIBED_ENUM(ParticleFacing);

/// What a system does to its object when it has stopped.
enum class ParticleEnding { None, Deactivate, Destroy };
DESCRIBED_ENUM(ParticleEnding);

/// Emits, moves and draws particles, in one draw call. The object's scale scales the whole effect. Every setting may be
/// changed at any time; those that a particle starts with apply to the particles that follow. Disabling it clears it.
class ParticleSystem : public EffectRenderer {
public:
    DESCRIBED(ParticleSystem);
    ParticleSystem() : EffectRenderer("fx/glow") {}

    // These four also reach the enabled systems below this one.

    /// Starts emitting from the beginning, unless it is a loop that already emits. Live particles stay.
    void Play();
    /// Stops emitting; live particles run their course.
    void Stop();
    void Clear();
    void StopAndClear();

    /// Emits at once, playing or not.
    void Emit(int count);
    void EmitOne(const ParticleOverrides& overrides);

    bool IsEmitting() const { return _isEmitting; }
    /// Whether it, or a system below it, emits or has live particles.
    bool IsPlaying() const;
    /// Oldest first. For use on the spot.
    std::span<const Particle> Particles() const { return _particles; }
    int ParticleCount() const { return static_cast<int>(_particles.size()); }

    Bounds WorldBounds() const override;
    /// The corners of a particle in world space, for a viewer whose axes are given.
    std::array<DrawVertex, 4> CornersOf(const Particle& particle, Vector3 right, Vector3 up) const;

    float Duration = 1;  ///< Seconds of emission.
    bool Loop = false;
    bool Prewarm = false;  ///< A loop starts as if it had been running.
    bool PlayOnEnable = true;
    float Delay = 0;
    bool UnscaledTime = false;
    ParticleSpace Space = ParticleSpace::Local;
    ParticleEnding Ending = ParticleEnding::None;

    int MaxParticles = 200;
    float Rate = 0;              ///< A second.
    float RateOverDistance = 0;  ///< For each unit that the system travels.
    int Burst = 0;               ///< At the start of each round.
    std::vector<ParticleBurst> Bursts;
    EmitterShape Shape;

    // What a particle starts with.
    FloatRange Lifetime = 1;
    FloatRange Speed = 0;
    FloatRange Size = 1;
    FloatRange Rotation = 0;
    FloatRange Spin = 0;        ///< Degrees a second.
    Gradient Tint;              ///< Each takes the colour at a random place of it.
    float InheritVelocity = 0;  ///< The share of the system's own velocity, in world space.

    // What happens to it. The curves run over its life from 0 to 1, and multiply.
    float Gravity = 0;  ///< Units a second squared down the world's y; negative rises.
    float Drag = 0;     ///< The rate at which it loses speed, a second.
    Curve SizeOverLife;
    Gradient TintOverLife;

    ParticleFacing Facing = ParticleFacing::Camera;
    float Aspect = 1;       ///< Width for each unit of height.
    float Stretch = 0.05f;  ///< A stretched particle is longer by this many seconds of its travel.
    Vector2 Sheet{1, 1};    ///< Columns and rows of a texture's frames, which play over its life from the top left.

    /// Runs after each step in which there are particles, and may change them.
    Handler<void(std::span<Particle>)> EachStep;
    /// Raised in the frame in which `IsPlaying` has turned false, unless disabling was the cause.
    Event<> OnStopped;

private:
    friend class ParticleGraphic;

    void WhenEnabled() override;
    void WhenDisabled() override;
    bool Step() override;
    void Build(DrawList& list, const DrawState& state, const View& view) override;

    void Start();
    void Advance(float seconds);
    void MoveParticles(float seconds);
    void EmitDue(float seconds, Vector3 travel);
    int BurstsBetween(float from, float to) const;
    /// Null when there is no room.
    Particle* AddParticle();
    void Finish();
    float EvenScale() const;
    Rect FrameAt(float life) const;

    std::vector<Particle> _particles;
    std::optional<RandomGenerator> _random;
    bool _isEmitting = false;
    bool _isInGui = false;
    float _time = 0;  ///< Into the round; negative during the delay.
    float _owed = 0;  ///< The fraction of a particle that the rates have earned.
    std::optional<Vector3> _lastPosition;
    Vector3 _velocity;
};

}  // namespace engine
