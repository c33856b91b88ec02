/*
 * Steps the physics by hand and checks bodies, triggers, collisions, queries and joints against
 * numbers worked out beforehand. Box, Trigger, Weightless and Road build small scenes, and Step
 * moves them on, by 25 ms unless told otherwise. Contacts end up as lines in a ContactLog on an
 * object. Take hands the lines over and empties the log, so each check sees only what came since
 * the last one.
 */
#include "engine/physics/physics.h"

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/physics/hinge_joint.h"
#include "engine/render/mesh.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Notes contacts as "enter Name", and lets a test act on an enter.
struct ContactLog : Component {
    void WhenTriggerEntered(Weak<Collider> other) override {
        // Noted before OnEnter runs, as that may destroy the other collider.
        Lines.push_back("enter " + other->Name());
        OnEnter();
    }
    void WhileInTrigger(Weak<Collider> other) override { Lines.push_back("stay " + other->Name()); }
    void WhenTriggerExited(Weak<Collider> other) override { Lines.push_back("exit " + other->Name()); }
    void WhenCollisionEntered(const Collision& collision) override {
        Lines.push_back("hit " + collision.Other->Name() + " with " + collision.Own->Name());
        // Normal and RelativeVelocity keep the latest enter, while Impulse adds up over all
        // contacts.
        Normal = collision.Contacts.front().Normal;
        RelativeVelocity = collision.RelativeVelocity;
        Impulse += collision.Impulse;
    }
    // Stopping a body can take more than one step, so the later impulses count too. No line is
    // written.
    void WhileColliding(const Collision& collision) override { Impulse += collision.Impulse; }
    void WhenCollisionExited(const Collision& collision) override {
        Lines.push_back("left " + collision.Other->Name());
    }

    std::vector<std::string> Take() { return std::exchange(Lines, {}); }

    std::vector<std::string> Lines;
    Action<> OnEnter;
    Vector3 Normal;
    Vector3 RelativeVelocity;
    Vector3 Impulse;
};

// Compares the length of the difference, not each axis. A NaN in the value fails, since it is
// never within the tolerance.
MATCHER_P2(IsWithin, tolerance, expected, "") {
    *result_listener << fmt::format("which is ({}, {}, {})", arg.x, arg.y, arg.z);
    return Distance(arg, expected) <= tolerance;
}

class PhysicsTest : public test::EngineTest {
protected:
    // The position is relative to the parent, if there is one; the size is the full edge length.
    static Weak<BoxCollider> Box(std::string name, Vector3 position, Vector3 size, Weak<SceneMember> parent = {}) {
        const auto box = Spawn<BoxCollider>(std::move(name), parent);
        box->GetTransform()->SetLocalPosition(position);
        box->SetSize(size);
        return box;
    }

    static Weak<BoxCollider> Trigger(std::string name, Vector3 position, Vector3 size) {
        const auto box = Box(std::move(name), position, size);
        box->SetTrigger(true);
        return box;
    }

    // Without gravity and angular drag, a change in motion comes from what the test does.
    static Weak<Rigidbody> Weightless(Weak<Collider> collider, Vector3 velocity = {}) {
        const auto body = collider->GetObject()->Add<Rigidbody>();
        body->UseGravity = false;
        body->AngularDrag = 0;
        body->SetVelocity(velocity);
        return body;
    }

    /// A flat strip along z, facing up, of 2 m tiles.
    static Weak<MeshCollider> Road(int tiles) {
        MeshData data;
        // Starts one tile behind the origin, so Road(4) has five tiles, from z = -2 to 8.
        for (float z = -2; z < 2.0f * tiles; z += 2) {
            // The order of the corners decides which side is the front: a ray from below passes
            // through.
            data.AddFace(std::array<Vertex, 4>{{{{-9, 0, z}}, {{-9, 0, z + 2}}, {{9, 0, z + 2}}, {{9, 0, z}}}});
        }
        const auto road = Spawn<MeshCollider>("Road");
        road->SetMesh(Mesh::Create(data));
        return road;
    }

    static void Step(int count = 1, float seconds = 0.025f) {
        while (count-- > 0) Engine::StepPhysics(seconds);
    }
};

TEST_F(PhysicsTest, ABoxOnFourSpringsSettlesAtTheSameHeightWhateverTheStep) {
    constexpr float travel = 0.7f;
    constexpr float stiffness = 16.35f;
    constexpr float damping = 2;
    // Mounts at the four corners of the car, in its own space.
    const std::array<Vector3, 4> wheels{{{-1, 0, 2}, {1, 0, 2}, {-1, 0, -2}, {1, 0, -2}}};
    Road(4);
    // Even steps of 25 ms, even steps of 1/120 s, and 25 ms in turn with 10 µs. The last shows
    // whether a force is wrongly tied to the length of the step before or after.
    for (const auto& steps : std::vector<std::vector<float>>{{0.025f}, {1.0f / 120}, {0.025f, 1e-5f}}) {
        const auto body = Box("Car", {0, 1, 2}, {2, 0.4f, 4})->GetObject()->Add<Rigidbody>();
        body->SetMass(1200);
        // Starts tilted, so the springs must level the car as well as carry it.
        body->SetRotation(Euler(4, 0, 5));
        for (int step = 0; step < 1200; ++step) {
            for (const Vector3& wheel : wheels) {
                const Vector3 mount = body->GetTransform()->TransformPoint(wheel);
                // Starts 0.21 below the mount, just outside the level box, whose underside is 0.2
                // down. Whatever is hit besides the road gives no push.
                const auto hit = Physics::Raycast({mount - Vector3(0, 0.21f, 0), Vectors::Down}, travel);
                if (!hit || hit->Collider->Name() != "Road") continue;
                // At rest the ray is 0.55 long: 0.15 * 16.35 = 2.45, a quarter of gravity. Moving
                // up weakens the push and moving down strengthens it, which damps the bouncing.
                const float push = (travel - hit->Distance) * stiffness - body->VelocityAt(mount).y * damping;
                // As an acceleration the push does not depend on the mass of 1200.
                body->AddForceAtPosition(Vectors::Up * push, mount, ForceMode::Acceleration);
            }
            Step(1, steps[step % steps.size()]);
        }
        // Each spring carries a quarter of gravity: 9.81 / 4 / 16.35 = 0.15 of its travel.
        EXPECT_NEAR(body->Position().y, 0.21f + travel - 0.15f, 0.002f);
        EXPECT_THAT(body->GetTransform()->Up(), IsWithin(0.002f, Vectors::Up));
        // Gone at once, so that the next car does not meet it.
        DestroyNow(body->GetObject());
    }
}

TEST_F(PhysicsTest, ForceModesAddUpUntilTheStep) {
    // Both pushes together are 8 along x, on a mass of 2. Force gives 8 / 2 * 0.025 = 0.1, Impulse
    // 8 / 2 = 4, VelocityChange 8, and Acceleration 8 * 0.025 = 0.2.
    const std::vector<std::pair<ForceMode, float>> speeds{{ForceMode::Force, 0.1f},
                                                          {ForceMode::Impulse, 4},
                                                          {ForceMode::VelocityChange, 8},
                                                          {ForceMode::Acceleration, 0.2f}};
    for (const auto& [mode, speed] : speeds) {
        const auto body = Weightless(Box("Body", {}, {1, 1, 1}));
        body->SetMass(2);
        body->SetRotation(Euler(0, 90, 0));
        body->AddForce({4, 0, 0}, mode);
        // The quarter turn about y makes the body's own z the world's x, so this adds to the push
        // above.
        body->AddRelativeForce({0, 0, 4}, mode);
        // A push that is not a number must be dropped, not spoil the sum.
        body->AddForce({NAN, 0, 0}, mode);
        // The second step must add nothing: forces last for one step only.
        Step(2);
        EXPECT_THAT(body->Velocity(), IsWithin(1e-4f, Vector3(speed, 0, 0))) << EnumName(mode);
        DestroyNow(body->GetObject());
    }
}

TEST_F(PhysicsTest, WritesBetweenStepsHold) {
    const auto body = Weightless(Box("Body", {}, {1, 1, 1}), {0, 0, 40});
    // Off centre on purpose: Position must give the object's place, not that of its centre of
    // mass.
    body->SetCenterOfMass({0, -0.5f, 0});
    Step();
    // The velocity stays along the world's z despite the turn, so the next step adds 40 * 0.025 =
    // 1 there.
    body->GetTransform()->SetPositionAndRotation({100, 0, 0}, Euler(0, 90, 0));
    Step();
    EXPECT_THAT(body->Position(), IsWithin(1e-4f, Vector3(100, 0, 1)));
    EXPECT_THAT(body->GetTransform()->Forward(), IsWithin(1e-4f, Vectors::Right));

    body->SetVelocity({0, 40, 40});
    body->SetAngularVelocity({1, 1, 0});
    // Rotation is frozen about the body's own z, which now points along the world's x. So the x
    // part of the spin goes and the y part stays.
    body->SetConstraints(BodyConstraints::FreezePositionZ | BodyConstraints::FreezeRotationZ);
    Step();
    EXPECT_THAT(body->Position(), IsWithin(1e-3f, Vector3(100, 1, 1)));
    EXPECT_THAT(body->AngularVelocity(), IsWithin(1e-4f, Vectors::Up));

    // A kinematic body does not drift on with the velocity it had.
    body->SetKinematic(true);
    Step();
    EXPECT_THAT(body->Position(), IsWithin(1e-3f, Vector3(100, 1, 1)));
}

TEST_F(PhysicsTest, TriggersTellTheCollidersObjectAndTheBodys) {
    const auto car = Spawn<Rigidbody>("Car");
    car->SetKinematic(true);
    const auto sensor = Box("Sensor", {}, {1, 1, 1}, car);
    sensor->SetTrigger(true);
    const auto gate = Trigger("Gate", {0, 0, 3}, {1, 1, 1});
    const std::array logs{car->GetObject()->Add<ContactLog>(), sensor->GetObject()->Add<ContactLog>(),
                          gate->GetObject()->Add<ContactLog>()};
    // Its underside is at 0.9 - 0.3 = 0.6, a little above the gate and the sensor, which end at
    // 0.5. It must show up in no log.
    Trigger("Bodiless neighbour", {0.9f, 0.9f, 3}, {1, 0.6f, 1});

    // The sensor's front is half a metre ahead of the car and the gate spans 2.5 to 3.5. So 1.9 is
    // short of it, 2.1 enters, 3.0 stays and 4.1 is past it.
    for (const float z : {1.9f, 2.1f, 3.0f, 4.1f}) {
        car->SetPosition({0, 0, z});
        Step();
    }

    EXPECT_THAT(logs[0]->Take(), ElementsAre("enter Gate", "stay Gate", "exit Gate"));
    EXPECT_THAT(logs[1]->Take(), ElementsAre("enter Gate", "stay Gate", "exit Gate"));
    // The gate hears the name of the collider, not of the body that carries it.
    EXPECT_THAT(logs[2]->Take(), ElementsAre("enter Sensor", "stay Sensor", "exit Sensor"));
}

TEST_F(PhysicsTest, ATriggerThatIsEnabledOrResizedWhileOverlappingGivesEnter) {
    const auto log = Weightless(Box("Car", {}, {1, 1, 1}))->GetObject()->Add<ContactLog>();
    const auto field = Trigger("Field", {0, 0, 3}, {1, 1, 1});
    Step();
    // Now reaches from z = 0 to 6 and so into the car, which ends at 0.5.
    field->GetTransform()->SetLocalScale({1, 1, 6});
    Step();
    // Off and on between two steps counts as new: a second enter, with no exit before it.
    field->SetEnabled(false);
    field->SetEnabled(true);
    Step();
    field->GetObject()->SetLayer(9);
    // The pair still overlaps, but its layers no longer meet, which gives the exit.
    Physics::SetLayersCollide(9, Layers::Default, false);
    Step();
    EXPECT_THAT(log->Take(), ElementsAre("enter Field", "enter Field", "exit Field"));
}

TEST_F(PhysicsTest, APickupThatGoesInItsCallbackServesOneCar) {
    const auto first = Weightless(Box("First", {-1, 0, 0}, {1, 1, 1}))->GetObject()->Add<ContactLog>();
    const auto second = Weightless(Box("Second", {1, 0, 0}, {1, 1, 1}))->GetObject()->Add<ContactLog>();
    // Spans -1.5 to 1.5, so both cars touch it in the same step.
    const auto pickup = Trigger("Pickup", {}, {3, 1, 1});
    // Destroyed while the step's contacts are still being told. The second car must hear nothing
    // of it, and the first gets no exit.
    first->OnEnter = [&] { DestroyNow(pickup->GetObject()); };
    RunFrames(5);

    EXPECT_THAT(first->Take(), ElementsAre("enter Pickup"));
    EXPECT_THAT(second->Take(), IsEmpty());
}

TEST_F(PhysicsTest, AShellDoesNotSkipAThinTargetButATeleportDoes) {
    const auto log = Trigger("Target", {0, 0, 7.5f}, {4, 4, 0.2f})->GetObject()->Add<ContactLog>();
    const auto shell = Spawn<SphereCollider>("Shell");
    shell->SetRadius(0.2f);
    // Moves 200 * 0.025 = 5 m a step: at z = 5 and then at 10, never in the target at 7.5 when a
    // step ends. Only its path crosses it.
    const auto body = Weightless(shell, {0, 0, 200});
    Step(4);
    EXPECT_THAT(log->Take(), ElementsAre("enter Shell", "exit Shell"));

    // From 20 to -30 straight across the target, but a written position on this body is a jump and
    // has no path.
    body->SetPosition({0, 0, -30});
    Step();
    EXPECT_THAT(log->Take(), IsEmpty());
}

TEST_F(PhysicsTest, WhatLiesStillInATriggerStaysThereAndWhatFlewThroughDoesNot) {
    const auto log = Trigger("Target", {0, 0, 5}, {4, 4, 0.2f})->GetObject()->Add<ContactLog>();
    const auto parked = Box("Parked", {0, 0, 5}, {1, 1, 1})->GetObject()->Add<Rigidbody>();
    const auto shot = Box("Shot", {}, {1, 1, 1})->GetObject()->Add<Rigidbody>();
    for (const auto& body : {parked, shot}) body->SetKinematic(true);
    Step(4);
    EXPECT_THAT(log->Take(), ElementsAre("enter Parked", "stay Parked", "stay Parked", "stay Parked"));

    // For a kinematic body the way from 0 to 9 does count, so the target at 5 notes an enter and
    // an exit.
    shot->SetPosition({0, 0, 9});
    Step(4);
    EXPECT_THAT(log->Take(),
                ElementsAre("stay Parked", "enter Shot", "exit Shot", "stay Parked", "stay Parked", "stay Parked"));

    parked->SetPosition({0, 0, 50});
    Step();
    EXPECT_THAT(log->Take(), ElementsAre("exit Parked"));
}

TEST_F(PhysicsTest, ACollisionNamesItsCollidersAndCarriesTheImpulse) {
    const auto car = Spawn<Rigidbody>("Car");
    car->UseGravity = false;
    car->SetMass(10);
    // Without this a hit could turn the car, and the numbers below would no longer be plain.
    car->SetConstraints(BodyConstraints::FreezeRotation);
    car->SetVelocity({0, 0, 5});
    Box("Tail", {0, 0, -1}, {1, 1, 1}, car);
    const auto nose = Box("Nose", {0, 0, 1}, {1, 1, 1}, car);
    const auto log = car->GetObject()->Add<ContactLog>();
    // The face is at 2.5, which the nose reaches when the car is at z = 1.
    Box("Wall", {0, 0, 3}, {9, 9, 1})->GetObject()->SetLayer(9);

    Step(20);
    EXPECT_THAT(log->Take(), testing::Contains("hit Wall with Nose"));
    EXPECT_THAT(log->Normal, IsWithin(1e-3f, Vectors::Back));
    // The wall's velocity minus the car's, as it was before the hit.
    EXPECT_THAT(log->RelativeVelocity, IsWithin(1e-3f, Vector3(0, 0, -5)));
    // Mass 10 * speed 5 = 50, pointing away from the wall.
    EXPECT_THAT(log->Impulse, IsWithin(1.0f, Vector3(0, 0, -50)));

    // With the nose passing through layer 9, the tail stops the car: its front is at -0.5, so the
    // car comes to rest at z = 3.
    nose->SetExcludedLayers(LayerMask::Of({9}));
    car->SetVelocity({0, 0, 5});
    Step(30);
    EXPECT_THAT(log->Take(), testing::Contains("hit Wall with Tail"));
    EXPECT_NEAR(car->Position().z, 3, 0.05f);
}

TEST_F(PhysicsTest, ASlidingBoxDoesNotCatchOnTheEdgesOfAMeshAndTheStepAllocatesNothing) {
    const auto ice = Asset::Create<PhysicsMaterial>();
    // Without friction the sledge keeps its speed, so any loss comes from catching on an edge
    // between tiles.
    ice->Friction = 0;
    Road(80)->SetMaterial(ice);
    const auto body = Box("Sledge", {0, 0.5f, 1}, {2, 1, 4})->GetObject()->Add<Rigidbody>();
    body->SetVelocity({0, 0, 50});
    // Lets the engine's buffers grow to their size before the counting starts.
    Step(40);

    const test::AllocationCounter counter;
    Step(60);
    EXPECT_EQ(counter.Allocations(), 0U);
    // 100 steps of 50 * 0.025 = 1.25 m from z = 1 end at 126.
    EXPECT_THAT(body->Position(), IsWithin(0.2f, Vector3(0, 0.5f, 126)));
}

TEST_F(PhysicsTest, QueriesRespectMasksTriggersAndScale) {
    const auto road = Road(4);
    road->GetObject()->SetLayer(11);
    const auto sensor = Trigger("Sensor", {0, 5, 0}, {1, 1, 1});
    const auto ball = Spawn<SphereCollider>("Ball");
    ball->GetTransform()->SetPosition({0, 2, 0});
    ball->GetTransform()->SetLocalScale({2, 1, 1});
    const Ray down({0, 10, 0}, Vectors::Down);

    std::vector<RayHit> hits;
    Physics::RaycastAll(hits, down);
    ASSERT_EQ(hits.size(), 3U);
    // Nearest first: the sensor's top is at 5.5, the ball's at 3 and the road at 0, seen from 10.
    EXPECT_FLOAT_EQ(hits[0].Distance, 4.5f);
    EXPECT_NEAR(hits[1].Distance, 7, 0.01f);
    EXPECT_THAT(hits[2].Normal, IsWithin(1e-5f, Vectors::Up));
    EXPECT_EQ(Physics::Raycast(down, 20, {.Triggers = Triggers::Ignore})->Collider, ball);
    EXPECT_EQ(Physics::Raycast(down, 20, {LayerMask::Of({11})})->Collider, road);
    // Half a metre short of the sensor.
    EXPECT_FALSE(Physics::Raycast(down, 4));
    // Starts inside the sensor, and a ray does not hit what it starts in.
    EXPECT_FALSE(Physics::Raycast({{0, 5, 0}, Vectors::Up}));
    // Meets the road from behind, beside the ball.
    EXPECT_FALSE(Physics::Raycast({{3, -1, 1}, Vectors::Up}));

    std::vector<Weak<Collider>> found;
    // The sphere spans 3.2 to 4.6: above the ball's top at 3, but into the sensor, which begins at
    // 4.5.
    Physics::OverlapSphere(found, {0, 3.9f, 0}, 0.7f);
    EXPECT_THAT(found, ElementsAre(sensor));
    // The turn stands the long side upright, from -0.2 to 1.2, to touch both the road and the
    // ball's underside at 1. Unturned it would touch neither. The list is replaced, so the sensor
    // is gone from it.
    Physics::OverlapBox(found, {0, 0.5f, 0}, {0.7f, 0.1f, 0.1f}, Euler(0, 0, 90));
    EXPECT_THAT(found, testing::UnorderedElementsAre(road, ball));
}

TEST_F(PhysicsTest, AHingeSwingsAboutItsAnchorAndStopsAtItsLimit) {
    const auto arm = Box("Arm", {0, 10, 0}, {0.2f, 0.2f, 4});
    // The arm reaches from its own origin 4 m forward, so its weight pulls it down about the
    // anchor.
    arm->SetCenter({0, 0, 2});
    const auto body = arm->GetObject()->Add<Rigidbody>();
    const auto hinge = arm->GetObject()->Add<HingeJoint>();
    *static_cast<std::optional<Vector2>*>(hinge->Class().FindField("limits")->In(&*hinge)) = Vector2(-5, 30);
    Step(120);

    EXPECT_THAT(body->Position(), IsWithin(0.02f, Vector3(0, 10, 0)));
    // Without the limit of 30 degrees it would swing on towards hanging straight down.
    EXPECT_NEAR(body->GetTransform()->EulerAngles().x, 30, 1);
}

TEST_F(PhysicsTest, AnExplosionFadesWithDistance) {
    const auto body = Weightless(Box("Crate", {5, 0, 0}, {1, 1, 1}));
    // At 5 m of 20 the strength is 1 - 5 / 20 = 0.75 of 8, which is 6. The distance counts to the
    // crate's centre; to its near side it would give 6.2.
    body->AddExplosionForce(8, {}, 20, 0, ForceMode::Impulse);
    Step();
    EXPECT_THAT(body->Velocity(), IsWithin(1e-4f, Vector3(6, 0, 0)));
}

}  // namespace
}  // namespace engine
