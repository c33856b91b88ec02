/*
 * Builds a ring mesh, lays a line and objects along a Bezier curve, and flies a rocket along
 * random arcs. The ring and the spline are worked out again in each frame from their current
 * settings and control points. The rocket keeps its arc and progress between frames: Launch
 * chooses a new arc, and EachFrame moves along it until it ends and then launches again.
 */
#include "spare/race/effects/scenery/curve_followers.h"

#include <algorithm>
#include <utility>

#include "common/math/math_extend.h"
#include "common/math/math_kit.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"
#include "engine/platform/input.h"
#include "engine/platform/key.h"
#include "engine/scene/instantiate.h"

namespace race {

DESCRIBE_ENUM(ConfettiEffect::UvProjection, AngularRadial, ProjectZ);
DESCRIBE(ConfettiEffect, FIELD(_renderer), FIELD(_innerRadius), FIELD(_thickness), FIELD(_angularSegmentCount),
         FIELD(_uvProjection));
DESCRIBE(SplineMeshBaker, FIELD(_lineRenderer), FIELD(_controlPoints), FIELD(_snapPoints), FIELD(_offset),
         FIELD(_segmentCount));
DESCRIBE(BezierRocket, FIELD(target), FIELD(speed), FIELD(controlPointRange), FIELD(groundDistance),
         FIELD(explosionEffect).Optional(), FIELD(trail));

void ConfettiEffect::WhenCreated() {
    _mesh = Mesh::Create();
    _mesh->SetName("Mesh Ring");
    _renderer->SetSharedMesh(_mesh);
}

void ConfettiEffect::EachFrame() {
    // At least one segment keeps the division below from being by 0.
    const std::uint32_t segments = std::max(_angularSegmentCount, 1);
    const float outer = _innerRadius + _thickness;
    auto& indices = _ring.IndicesOf(0);
    indices.clear();
    _ring.Vertices.clear();
    // One step more than the segments repeats the starting place, so the seam can have a u of 1
    // where the start has 0.
    for (std::uint32_t step = 0; step <= segments; ++step) {
        const float around = static_cast<float>(step) / static_cast<float>(segments);
        for (const auto& [radius, v] : {std::pair{outer, 1.0f}, {_innerRadius, 0.0f}}) {
            const Vector2 place = MathExtend::GetUnitVectorByAngle(around * MathExtend::TAU) * radius;
            // ProjectZ maps the ring's square, from -outer to outer, onto 0 to 1; the other form
            // uses the share of the turn and the edge.
            const Vector2 uv =
                _uvProjection == UvProjection::ProjectZ ? place / (2 * outer) + 0.5f : Vector2(around, v);
            _ring.Vertices.push_back({Vector3(place, 0), Vectors::Forward, uv, {}});
        }
        const std::uint32_t first = 2 * step;
        // Each step adds an outer vertex (even) and then an inner one (odd). Step 0 joins 0, 2, 3
        // and 0, 3, 1; the last step has no successor and adds no triangles.
        if (step < segments) indices.insert(indices.end(), {first, first + 2, first + 3, first, first + 3, first + 1});
    }
    _mesh->SetData(_ring);
}

void SplineMeshBaker::EachFrame() {
    if (_controlPoints.size() < 4) return;
    const BezierCurve curve{_controlPoints[0]->Position(), _controlPoints[1]->Position(), _controlPoints[2]->Position(),
                            _controlPoints[3]->Position()};
    _lineRenderer->Points.clear();
    // Both ends are included, so 50 segments give 51 points.
    for (int step = 0; step <= _segmentCount; ++step)
        _lineRenderer->Points.push_back(curve.At(Math::InverseLerp(0, _segmentCount, step)));

    for (float index = 0; const auto& point : _snapPoints) {
        // Three objects with an offset of 0.1 sit at 0.1, 0.5 and 0.9 of the curve parameter.
        const float t = MathKit::Remap(index++, 0, static_cast<float>(_snapPoints.size() - 1), _offset, 1 - _offset);
        point->SetPositionAndRotation(curve.At(t), LookRotation(curve.DirectionAt(t)));
    }
}

void BezierRocket::WhenStarted() {
    // Every flight starts from this place, so it must be stored before Launch uses it.
    _arc.P0 = GetTransform()->Position();
    target.empty() ? SetEnabled(false) : Launch();
}

void BezierRocket::EachFrame() {
    constexpr float ExplosionSeconds = 3, ExplosionHeight = 0.01f;
    // Dividing by the straight distance makes progress a share of the flight: a speed of 5 over 50
    // units adds 0.01 in 0.1 s. The lower limit avoids dividing by 0 when the target is at the
    // start.
    _progress += speed * Time::Delta() / std::max(Distance(_arc.P0, _arc.P3), Vectors::Tolerance);
    // Progress may overshoot 1, but the rocket must not leave the end of the curve.
    const float t = std::min(_progress, 1.0f);
    GetTransform()->SetPositionAndRotation(_arc.At(t), LookRotation(_arc.DirectionAt(t)));

    if (_progress > 1 && explosionEffect) {
        // This has to come before Launch, which replaces P3 with the next target.
        const auto explosion = Instantiate(explosionEffect, MathKit::WithY(_arc.P3, ExplosionHeight), NoRotation);
        Tweens::Delay(ExplosionSeconds, [explosion] { Destroy(explosion); });
    }
    if (_progress > 1 || Input::KeyWentDown(Key::Space)) Launch();
}

void BezierRocket::Launch() {
    const auto around = [this](Vector3 point) {
        // The lift is scaled too: a groundDistance of 1 with a range of 5 raises the random point
        // by 5 units.
        return point + (Random::InsideUnitSphere() + Vectors::Up * groundDistance) * controlPointRange;
    };
    // The end is chosen first, because P2 is scattered around it.
    _arc.P3 = target[Random::Range(0, static_cast<int>(target.size()))]->Position();
    _arc.P1 = around(_arc.P0);
    _arc.P2 = around(_arc.P3);
    _progress = 0;
    GetTransform()->SetPosition(_arc.P0);
    // Clearing after the jump back keeps the trail from drawing a streak from the old end to the
    // start.
    trail->Clear();
}

}  // namespace race
