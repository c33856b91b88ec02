/*
 * Turns the living particles into quads and reckons the box that holds them. CornersOf makes the
 * four world space corners of one particle from a right and an up axis. Build passes it the axes
 * of the view, and a GUI graphic can pass its own.
 */
#include <algorithm>

#include <glm/common.hpp>

#include "engine/effects/particle_system.h"
#include "engine/scene/transform.h"

namespace engine {

Bounds ParticleSystem::WorldBounds() const {
    if (_particles.empty() || _isInGui) return {GetTransform()->Position(), {}};

    // The largest key stands for the whole curve. Size 2 with a largest key of 1.5 and Aspect 2
    // reaches 6 to each side, which leaves room for any rotation of the quad.
    float growth = SizeOverLife.IsEmpty() ? 1 : 0;
    for (const Curve::Key& key : SizeOverLife.Keys()) growth = std::max(growth, key.Value);
    growth *= std::max(Aspect, 1.0f);

    Vector3 min(Math::Infinity);
    Vector3 max(-Math::Infinity);
    for (const Particle& particle : _particles) {
        const float tail = Facing == ParticleFacing::Stretched ? Length(particle.Velocity) * Stretch : 0;
        const float reach = particle.Size * growth + tail;
        min = glm::min(min, particle.Position - reach);
        max = glm::max(max, particle.Position + reach);
    }
    const Bounds bounds = Bounds::FromMinMax(min, max);
    // Local particles are measured in the system's own space, so the finished box is taken to the
    // world once.
    return Space == ParticleSpace::World ? bounds : bounds.Transformed(GetTransform()->LocalToWorld());
}

std::array<DrawVertex, 4> ParticleSystem::CornersOf(const Particle& particle, Vector3 right, Vector3 up) const {
    const Transform& pose = *GetTransform();
    const bool isLocal = Space == ParticleSpace::Local;
    const float life = Math::InverseLerp(0, particle.Lifetime, particle.Age);
    const float growth = SizeOverLife.IsEmpty() ? 1 : SizeOverLife.Evaluate(life);
    const float height = particle.Size * growth * (isLocal ? EvenScale() : 1);
    float width = height * Aspect;
    Vector3 middle = isLocal ? pose.TransformPoint(particle.Position) : particle.Position;

    // These two facings take their plane from the object, so the axes passed in are dropped.
    if (Facing == ParticleFacing::Flat || Facing == ParticleFacing::Upright) {
        right = pose.Right();
        up = Facing == ParticleFacing::Flat ? pose.Forward() : pose.Up();
    }
    Vector2 heading;  // Of the picture's x, in the plane of `right` and `up`.
    if (Facing == ParticleFacing::Stretched) {
        const Vector3 tail = (isLocal ? pose.TransformVector(particle.Velocity) : particle.Velocity) * Stretch;
        const Vector2 seen(Dot(tail, right), Dot(tail, up));
        heading = Normalized(seen);
        width += Length(seen);
        // The quad grows by the tail that can be seen and moves back by half the tail, so the tail
        // trails behind the particle.
        middle -= tail * 0.5f;
    }
    // Also reached by a stretched particle that stands still or moves straight along the line of
    // sight, since it has no heading of its own. Rotation 90 gives (0, -1): the picture's x points
    // down, a clockwise turn.
    if (heading == Vector2()) {
        heading = {std::cos(particle.Rotation * Math::Deg2Rad), -std::sin(particle.Rotation * Math::Deg2Rad)};
    }

    const Vector3 along = (right * heading.x + up * heading.y) * width;
    const Vector3 across = (up * heading.x - right * heading.y) * height;
    const PackedColor tint(particle.Tint * TintOverLife.Evaluate(life));
    const auto corner = [&, frame = FrameAt(life)](float x, float y) {
        return DrawVertex{middle + along * (x - 0.5f) + across * (y - 0.5f), frame.PointAt({x, y}), tint};
    };
    return {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
}

Rect ParticleSystem::FrameAt(float life) const {
    const Vector2 cells = glm::max(Sheet, 1.0f);
    // Frames run from left to right and from the top row down, while y counts upwards. With a 4 by
    // 2 sheet, life 0.6 gives frame 4, the first of the lower row. Life 1 would give frame 8, so
    // it is held at 7.
    const float frame = std::min(std::floor(life * cells.x * cells.y), cells.x * cells.y - 1);
    const float row = std::floor(frame / cells.x);
    const Vector2 cell(frame - row * cells.x, cells.y - 1 - row);
    return Rect::FromMinMax(cell / cells, (cell + 1.0f) / cells);
}

void ParticleSystem::Build(DrawList& list, const DrawState& state, const View& view) {
    if (_isInGui) return;

    for (const Particle& particle : _particles) {
        if (Facing != ParticleFacing::Stretched) {
            list.AddQuad(state, CornersOf(particle, view.Right, view.Up));
            continue;
        }
        // Seen along its own line of sight, so that what rushes at the camera streaks outwards.
        const Vector3 place =
            Space == ParticleSpace::Local ? GetTransform()->TransformPoint(particle.Position) : particle.Position;
        const Vector3 sight = Normalized(place - view.Position);
        const Vector3 right = Normalized(Cross(view.Up, sight));
        list.AddQuad(state, CornersOf(particle, right, Cross(sight, right)));
    }
}

}  // namespace engine
