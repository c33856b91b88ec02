/*
 * Runs the life of a particle system: Start begins a round and wakes it, Step advances it once a
 * frame, and Finish ends it when nothing emits or lives any more. Advance moves the old particles
 * first and then emits new ones, which get their own share of the step. Play, Stop and Clear reach
 * the active systems in the children too. Every particle is born in AddParticle, which keeps to
 * MaxParticles.
 */
#include "engine/effects/particle_system.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(ParticleBurst, FIELD(Count), FIELD(Time));
DESCRIBE_ENUM(ParticleSpace, Local, World);
DESCRIBE_ENUM(ParticleFacing, Camera, Stretched, Flat, Upright);
DESCRIBE_ENUM(ParticleEnding, None, Deactivate, Destroy);
DESCRIBE(ParticleSystem, FIELD(Duration), FIELD(Loop), FIELD(Prewarm), FIELD(PlayOnEnable), FIELD(Delay),
         FIELD(UnscaledTime), FIELD(Space), FIELD(Ending), FIELD(MaxParticles), FIELD(Rate), FIELD(RateOverDistance),
         FIELD(Burst), FIELD(Bursts), FIELD(Shape), FIELD(Lifetime), FIELD(Speed), FIELD(Size), FIELD(Rotation),
         FIELD(Spin), FIELD(Tint), FIELD(InheritVelocity), FIELD(Gravity), FIELD(Drag), FIELD(SizeOverLife),
         FIELD(TintOverLife), FIELD(Facing), FIELD(Aspect), FIELD(Stretch), FIELD(Sheet), FIELD(OnStopped),
         METHOD(Play), METHOD(Stop), METHOD(Clear), METHOD(StopAndClear), METHOD(Emit));

namespace {

constexpr int PrewarmSteps = 30;
// Keeps the round above zero when Duration is 0, as the time is divided by it for a remainder.
constexpr float ShortestRound = 0.01f;

/// Depth first, and without the list that `FindAllInChildren` would allocate.
template <class Visitor>
void VisitSystems(const SceneObject& object, const Visitor& visit) {
    // An inactive object cuts off its whole branch, while a disabled system is only passed over
    // and its children are still visited.
    if (!object.IsActiveInHierarchy()) return;
    if (const auto system = object.Find<ParticleSystem>(); system && system->IsEnabled()) visit(*system);
    for (int index = 0; index < object.ChildCount(); ++index) VisitSystems(*object.Child(index), visit);
}

}  // namespace

void ParticleSystem::Play() {
    VisitSystems(*GetObject(), [](ParticleSystem& system) { system.Start(); });
}

void ParticleSystem::Stop() {
    VisitSystems(*GetObject(), [](ParticleSystem& system) { system._isEmitting = false; });
}

void ParticleSystem::Clear() {
    VisitSystems(*GetObject(), [](ParticleSystem& system) { system._particles.clear(); });
}

void ParticleSystem::StopAndClear() {
    Stop();
    Clear();
}

// Children count as well, so a parent goes on stepping, and does not finish, until the systems
// below it are done.
bool ParticleSystem::IsPlaying() const {
    const auto isBusy = [](const ParticleSystem& system) { return system._isEmitting || !system._particles.empty(); };
    bool found = isBusy(*this);
    if (!found) VisitSystems(*GetObject(), [&](const ParticleSystem& system) { found = found || isBusy(system); });
    return found;
}

void ParticleSystem::Emit(int count) {
    while (count > 0 && AddParticle()) --count;
}

// The overrides replace finished values, after any move to world space. A position is therefore in
// the space that Space names, and a size is not scaled again.
void ParticleSystem::EmitOne(const ParticleOverrides& overrides) {
    Particle* const particle = AddParticle();
    if (!particle) return;

    particle->Position = overrides.Position.value_or(particle->Position);
    particle->Velocity = overrides.Velocity.value_or(particle->Velocity);
    particle->Tint = overrides.Tint.value_or(particle->Tint);
    particle->Size = overrides.Size.value_or(particle->Size);
    particle->Lifetime = overrides.Lifetime.value_or(particle->Lifetime);
}

void ParticleSystem::WhenEnabled() {
    Renderer::WhenEnabled();
    _particles.reserve(std::max(MaxParticles, 0));  // Now, so that playing allocates nothing.
    if (PlayOnEnable) Start();
}

void ParticleSystem::WhenDisabled() {
    Renderer::WhenDisabled();
    // If this stayed set, Start would ignore a looping system when it is enabled again.
    _isEmitting = false;
    _particles.clear();
}

void ParticleSystem::Start() {
    // Playing a loop that already emits changes nothing. A system that does not loop begins its
    // round again and keeps the particles it has.
    if (_isEmitting && Loop) return;

    _isEmitting = true;
    // A time below zero is the delay still to wait.
    _time = -Delay;
    _owed = 0;
    // Whoever plays an effect often puts it in its place only afterwards, and that move must not count as travel.
    _lastPosition.reset();
    Wake();
}

bool ParticleSystem::Step() {
    // No last position means the first step since Start, and the first Advance sets one, so this
    // runs once. A longest lifetime of 3 is covered in 30 steps of 0.1 seconds.
    if (Prewarm && Loop && _isEmitting && !_lastPosition) {
        for (int step = 0; step < PrewarmSteps; ++step) Advance(Lifetime.Max / PrewarmSteps);
    }
    if (const float seconds = UnscaledTime ? std::min(Time::UnscaledDelta(), Time::MaxDelta()) : Time::Delta();
        seconds > 0) {
        Advance(seconds);
    }
    if (IsPlaying()) return true;

    // A listener of OnStopped may call Play here; the Wake in Start then keeps the system listed
    // in spite of the false below.
    Finish();
    return false;
}

void ParticleSystem::Advance(float seconds) {
    const Vector3 position = GetTransform()->Position();
    const Vector3 travel = position - _lastPosition.value_or(position);
    _lastPosition = position;
    _velocity = seconds > 0 ? travel / seconds : Vectors::Zero;

    MoveParticles(seconds);
    if (_isEmitting) EmitDue(seconds, travel);
    if (!_particles.empty()) EachStep(_particles);
}

void ParticleSystem::MoveParticles(float seconds) {
    if (_particles.empty()) return;

    // World particles have left the transform, so the scale is applied to their fall here. Local
    // ones are scaled when drawn and need only the world's down in their own space.
    const Vector3 down = Space == ParticleSpace::World ? Vectors::Down * EvenScale()
                                                       : GetTransform()->InverseTransformDirection(Vectors::Down);
    const Vector3 fall = down * (Gravity * seconds);
    // An exponential keeps drag independent of the frame rate: two half steps slow a particle as
    // much as one whole step.
    const float kept = std::exp(-Drag * seconds);
    for (Particle& particle : _particles) {
        particle.Age += seconds;
        particle.Velocity = particle.Velocity * kept + fall;
        particle.Position += particle.Velocity * seconds;
        particle.Rotation += particle.Spin * seconds;
    }
    std::erase_if(_particles, [](const Particle& particle) { return particle.Age >= particle.Lifetime; });
}

void ParticleSystem::EmitDue(float seconds, Vector3 travel) {
    const float round = std::max(Duration, ShortestRound);
    const float from = std::exchange(_time, _time + seconds);
    if (_time <= 0) return;

    Emit(BurstsBetween(from, _time));
    // Leaves out what is left of the delay and, without Loop, whatever lies past the end of the
    // round. A step from -0.1 to 0.2 emits for 0.2 seconds.
    const float emittingSeconds = (Loop ? _time : std::min(_time, round)) - std::max(from, 0.0f);
    _owed += std::max(Rate * emittingSeconds + RateOverDistance * Length(travel), 0.0f);
    const int count = std::min(Math::FloorToInt(_owed), MaxParticles);
    // Only the fraction is carried over. With Rate 10 and steps of 0.0625 seconds, 0.625 emits
    // nothing; the next step makes it 1.25, which emits one and keeps 0.25.
    _owed -= std::floor(_owed);

    // Spread over the step and over the way that the system came, or a fast emitter would leave clumps.
    for (int index = count - 1; index >= 0; --index) {
        Particle* const particle = AddParticle();
        if (!particle) break;

        // Oldest first: four particles are 0.75, 0.5, 0.25 and 0 of the step old.
        const float ago = static_cast<float>(index) / static_cast<float>(count);
        particle->Age = ago * seconds;
        particle->Position += particle->Velocity * particle->Age;
        if (Space == ParticleSpace::World) particle->Position -= travel * ago;
    }

    if (_time < round) return;
    _isEmitting = Loop;
    _time = std::fmod(_time, round);
    // Bursts at the start of the new round would otherwise be missed. A round of 2 that ends at
    // 2.1 goes on from 0.1, so those due before 0.1 fire now.
    if (Loop) Emit(BurstsBetween(0, _time));
}

int ParticleSystem::BurstsBetween(float from, float to) const {
    // The end is left out because the next step starts from it; a burst on the border fires once.
    const auto isDue = [&](float time) { return from <= time && time < to; };
    int count = isDue(0) ? Burst : 0;
    for (const ParticleBurst& burst : Bursts) count += isDue(burst.Time) ? burst.Count : 0;
    return count;
}

Particle* ParticleSystem::AddParticle() {
    if (ParticleCount() >= MaxParticles || !IsActiveAndEnabled()) return nullptr;
    if (!_random) {
        // Not from the global generator: how many effects play must not change how a seeded race goes.
        _random.emplace(GetIdentity().Number());
    }

    RandomGenerator& random = *_random;
    const Ray start = Shape.Pick(random);
    // Members are initialised in the order written, so the random draws come in a fixed order;
    // moving one changes what a seed produces.
    Particle particle{.Position = start.Origin,
                      .Velocity = start.Direction * Speed.Pick(random),
                      .Tint = Tint.Evaluate(random.Value()),
                      .Size = Size.Pick(random),
                      .Rotation = Rotation.Pick(random),
                      .Spin = Spin.Pick(random),
                      .Lifetime = Lifetime.Pick(random)};
    if (Space == ParticleSpace::World) {
        const Transform& pose = *GetTransform();
        particle.Position = pose.TransformPoint(particle.Position);
        particle.Velocity = pose.TransformVector(particle.Velocity) + _velocity * InheritVelocity;
        particle.Size *= EvenScale();
    }
    // Emit also works on a system at rest, which must then be stepped for its particles to age.
    Wake();
    return &_particles.emplace_back(particle);
}

void ParticleSystem::Finish() {
    // Moves made while at rest must not count as travel, and particles emitted then must not
    // inherit the last velocity.
    _lastPosition.reset();
    _velocity = {};
    if (Ending == ParticleEnding::Deactivate) GetObject()->SetActive(false);
    if (Ending == ParticleEnding::Destroy) Destroy(GetObject());
    OnStopped.Raise();
}

// The mean of x and y without their signs, leaving z out: a scale of (2, -4, 1) gives 3.
float ParticleSystem::EvenScale() const {
    const Vector3 scale = GetTransform()->Scale();
    return (std::abs(scale.x) + std::abs(scale.y)) / 2;
}

}  // namespace engine
