/*
 * Measures a physics step with eight cars driving on a ring road among 200 trigger boxes. The
 * road, the boxes and the cars are placed once. Then each iteration first sets the velocity and
 * spring forces of all cars and afterwards steps the simulation, which needs them for that step.
 */
#include <array>
#include <cmath>

#include <benchmark/benchmark.h>

#include "engine/math/rotation.h"
#include "engine/physics/physics.h"
#include "engine/render/mesh.h"
#include "engine/scene/engine.h"

namespace engine {
namespace {

constexpr int RoadLayer = 11;
constexpr float RingRadius = 400;

// Turns are fractions of the circle. At 0 the point is (-400 + offset, height, 0), so a positive
// offset lies nearer the centre.
Vector3 OnRing(float turns, float offset, float height = 0) {
    return Euler(0, turns * 360, 0) * Vector3(-RingRadius + offset, height, 0);
}

/// A ring of 20,000 triangles.
void BuildRingRoad() {
    constexpr int segments = 2500;
    MeshData road;
    for (int segment = 0; segment < segments; ++segment) {
        const float from = static_cast<float>(segment) / segments;
        const float to = static_cast<float>(segment + 1) / segments;
        // Four strips, 6 wide, from -12 to 12: 2,500 segments * 4 quads * 2 triangles make the
        // 20,000.
        for (float left = -12; left < 12; left += 6) {
            road.AddFace(std::array<Vertex, 4>{
                {{OnRing(from, left)}, {OnRing(to, left)}, {OnRing(to, left + 6)}, {OnRing(from, left + 6)}}});
        }
    }
    const auto object = SceneObject::Create("Road");
    object->SetLayer(RoadLayer);
    object->Add<MeshCollider>()->SetMesh(Mesh::Create(road));
}

Weak<BoxCollider> PlaceBox(Vector3 position, Vector3 size) {
    const auto box = SceneObject::Create("Box")->Add<BoxCollider>();
    box->GetTransform()->SetPosition(position);
    box->SetSize(size);
    return box;
}

/// Keeps a car on its four springs and on the ring, at racing speed.
void DriveOnRing(Rigidbody& car) {
    const Vector3 tangent = Normalized(Cross(Vectors::Up, car.Position()));
    // Replaces the sideways motion but keeps the vertical one, which belongs to the springs. The
    // last term steers back to the ring: at a distance of 402 it adds a speed of 2 inwards.
    car.SetVelocity(tangent * 50.0f + Vectors::Up * car.Velocity().y -
                    Normalized(car.Position()) * (Length(car.Position()) - RingRadius));
    for (const Vector3& wheel : {Vector3(-1, 0, 2), Vector3(1, 0, 2), Vector3(-1, 0, -2), Vector3(1, 0, -2)}) {
        const Vector3 mount = car.GetTransform()->TransformPoint(wheel);
        // The mask leaves just the road, so the ray can't hit the car's own box or a trigger.
        if (const auto hit = Physics::Raycast({mount, Vectors::Down}, 0.7f, {LayerMask::Of({RoadLayer})})) {
            // Spring less damping. At a distance of 0.55 each wheel pushes with 0.15 * 16.35, and
            // four together give 9.81, enough to hold the car against ordinary gravity.
            const float push = (0.7f - hit->Distance) * 16.35f - car.VelocityAt(mount).y * 2;
            car.AddForceAtPosition(Vectors::Up * push, mount, ForceMode::Acceleration);
        }
    }
}

void PhysicsStepOfARace(benchmark::State& state) {
    const Engine engine({.VirtualStart = DateTime()});
    BuildRingRoad();
    for (int index = 0; index < 200; ++index)
        PlaceBox(OnRing(index / 200.0f, index % 5 * 4 - 8, 1), {2, 2, 2})->SetTrigger(true);
    std::vector<Weak<Rigidbody>> cars;
    for (int index = 0; index < 8; ++index) {
        // 0.004 turns are about 10 units on this ring, so cars 4 long start with gaps between
        // them. They start at 0.55, the height at which the springs rest.
        cars.push_back(PlaceBox(OnRing(index * 0.004f, 0, 0.55f), {2, 0.6f, 4})->GetObject()->Add<Rigidbody>());
    }

    for (auto _ : state) {
        for (const auto& car : cars) DriveOnRing(*car);
        Engine::StepPhysics(0.025f);
    }
    // A car that fell or flew off would make the step cheaper or dearer, and the time would mean
    // nothing.
    if (std::abs(cars.front()->Position().y - 0.55f) > 0.1f) state.SkipWithError("The cars have left the road");
}
BENCHMARK(PhysicsStepOfARace)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
