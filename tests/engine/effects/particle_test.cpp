/*
 * Runs particle systems with a fixed frame length and compares counts, positions and velocities
 * with values worked out by hand. Emitter builds a system from YAML fragments, frames then move
 * time on, and the tests read the particles directly. They cover emission, movement, stopping
 * together with children, emission by code, shapes and the corners of the drawn quads.
 */
#include "engine/core/frame_time.h"
#include "engine/effects/particle_system.h"
#include "tests/support/content/content_test.h"

namespace engine {
namespace {

class ParticleTest : public test::ContentTest {
protected:
    // A power of two is exact in floating point, so 64 frames add up to exactly one second.
    ParticleTest() { FrameSeconds = 1.0 / 64; }

    static Weak<ParticleSystem> Emitter(const std::string& fields, const std::string& object = "") {
        // The first text goes into the component and the second into the object around it, such as
        // a scale or children.
        return LoadObjects("{name: Emitter, ParticleSystem: {" + fields + "}, " + object + "}")->Find<ParticleSystem>();
    }
};

TEST_F(ParticleTest, EmitsWhatItsRatesAndBurstsAskFor) {
    // With Lifetime 9 no particle dies within the two seconds. A system that doesn't loop emits
    // for one second, so rate 16 gives 16, and looping with a delay of 1.5 leaves half a second,
    // 8. With Duration 0.8 cycles begin at 0, 0.8 and 1.6, and the later bursts fall at 0.25, 1.05
    // and 1.85, so 3 times 3 + 4 gives 21.
    const std::pair<const char*, int> afterTwoSeconds[] = {
        {"Rate: 16", 16},
        {"Rate: 16, Loop: true", 32},
        {"Rate: 16, Loop: true, Delay: 1.5", 8},
        {"Rate: 16, Loop: true, MaxParticles: 5", 5},
        {"Burst: 3, Bursts: [[4, 0.5]]", 7},
        {"Burst: 3, Bursts: [[4, 0.25]], Loop: true, Duration: 0.8", 21},
        {"Burst: 3, PlayOnEnable: false", 0},
    };
    for (const auto& [fields, count] : afterTwoSeconds) {
        const auto system = Emitter(std::string("Lifetime: 9, ") + fields);
        RunSeconds(2);
        EXPECT_EQ(system->ParticleCount(), count) << fields;
    }
}

TEST_F(ParticleTest, GravityAndDragMoveParticlesUntilTheGamePauses) {
    const auto thrown = Emitter("Burst: 1, Lifetime: 9, Speed: 4, Gravity: 10, Space: World", "scale: 2");
    const auto braked = Emitter("Burst: 1, Lifetime: 9, Speed: 4, Drag: 1");
    // The first frame emits, and the 64 after it make up one second of movement.
    RunFrames(1 + 64);
    // At time scale 0 the ten frames must not move anything, or the values below would be off.
    Time::SetScale(0);
    RunFrames(10);
    // Scale 2 doubles both speed and gravity: 4 * 2 gives 8 forward, and half of 10 * 2 gives a
    // fall of 10. Moving in steps misses the exact curve slightly, hence the tolerance.
    EXPECT_LT(Distance(thrown->Particles()[0].Position, {0, -10, 8}), 0.2f);
    // Drag 1 for one second leaves 4 / e, about 1.4715.
    EXPECT_NEAR(braked->Particles()[0].Velocity.z, 1.4715f, 0.001f);
}

TEST_F(ParticleTest, AFastEmitterLeavesAnEvenLineBehindInWorldSpace) {
    const auto system = Emitter("RateOverDistance: 1, Space: World");
    // Lets the system take note of where it starts, so that the move afterwards counts as
    // distance.
    RunFrames();
    system->GetTransform()->SetPosition({4, 0, 0});
    RunFrames();
    ASSERT_EQ(system->ParticleCount(), 4);
    // The four particles are spread along the way at x = 1, 2, 3 and 4 instead of piling up at the
    // new position.
    for (int index = 0; index < 4; ++index) EXPECT_FLOAT_EQ(system->Particles()[index].Position.x, index + 1);
}

TEST_F(ParticleTest, StopsOnceWhenItsChildrenHaveEndedToo) {
    const auto system = Emitter("Burst: 1, Ending: Deactivate",
                                "children: [{name: Child, ParticleSystem: {Loop: true, Rate: 8, Lifetime: 2}}]");
    int stops = 0;
    system->OnStopped += [&] { ++stops; };
    RunSeconds(3);
    // The child loops and would go on forever. After Stop its last particles live up to 2 seconds,
    // so the system still plays after one second and has ended after three.
    system->Stop();
    RunSeconds(1);
    EXPECT_TRUE(system->IsPlaying());
    EXPECT_EQ(stops, 0);
    RunSeconds(2);
    EXPECT_EQ(stops, 1);
    EXPECT_FALSE(system->GetObject()->IsActiveSelf());

    // Activating the object starts the system again. StopAndClear then ends it at once, and the
    // second OnStopped has been counted by the next frame.
    system->GetObject()->SetActive(true);
    RunSeconds(0.5);
    system->StopAndClear();
    EXPECT_FALSE(system->IsPlaying());
    RunFrames();
    EXPECT_EQ(stops, 2);
}

TEST_F(ParticleTest, CodeCanEmitAndSteerParticles) {
    const auto system = Emitter("PlayOnEnable: false, Lifetime: 9");
    // Reads the first particle without checking, so a particle must exist before a step runs.
    system->EachStep = [](std::span<Particle> particles) { particles[0].Velocity = {0, 64, 0}; };
    system->EmitOne({.Position = Vector3(1, 0, 0)});
    // At 64 units a second a frame moves the particle by 1, and two of the three frames move it,
    // which gives y = 2.
    RunFrames(3);
    EXPECT_EQ(system->Particles()[0].Position, Vector3(1, 2, 0));
}

TEST_F(ParticleTest, ShapesKeepToTheirOutlines) {
    // Speed is 1, so the velocity passed as way is the bare direction. A hollow sphere of radius 2
    // thus has at = way * 2, the ring's 30 degrees give way.y = sin 30 = 0.5, and a cube's faces
    // lie 0.5 from its center along their normals.
    const std::pair<const char*, bool (*)(Vector3, Vector3)> shapes[] = {
        {"[Cone, 2, 30]",
         [](Vector3 at, Vector3 way) { return Length(at) < 2.001f && Angle(way, Vectors::Forward) < 30.1f; }},
        {"{Kind: Sphere, Radius: 2, Hollow: true}",
         [](Vector3 at, Vector3 way) { return Distance(at, way * 2.0f) < 0.001f; }},
        {"[Hemisphere, 2]", [](Vector3 at, Vector3 way) { return at.y >= 0 && way.y >= 0; }},
        {"[Ring, 2, 30]", [](Vector3 at, Vector3 way) { return at.y == 0 && std::abs(way.y - 0.5f) < 0.001f; }},
        {"{Kind: Box, Size: [2, 0, 4]}", [](Vector3 at, Vector3) { return std::abs(at.x) <= 1 && at.y == 0; }},
        {"{Kind: Mesh, Surface: cube}", [](Vector3 at, Vector3 way) { return std::abs(Dot(at, way) - 0.5f) < 0.001f; }},
    };
    for (const auto& [shape, holds] : shapes) {
        const auto system = Emitter(std::string("Speed: 1, Shape: ") + shape);
        // No frame runs after this, so the particles are still where the shape put them.
        system->Emit(50);
        ASSERT_EQ(system->ParticleCount(), 50);
        for (const Particle& particle : system->Particles())
            ASSERT_TRUE(holds(particle.Position, particle.Velocity)) << shape;
    }
}

TEST_F(ParticleTest, AStretchedQuadTrailsItsParticleAndShowsItsFrameOfTheSheet) {
    const auto system = Emitter("Facing: Stretched, Stretch: 0.5, Sheet: [2, 2], SizeOverLife: [[0, 0], [1, 1]]");
    // At age 0.5 the curve halves size 4 to 2, so the quad reaches 1 to each side. The tail adds
    // speed 8 * 0.5 = 4 behind, from x = -5 to 1. Halfway through four frames is frame 2, in the
    // first column and second row, so one of its corners is the middle of the sheet.
    const auto corners =
        system->CornersOf({.Velocity = {8, 0, 0}, .Size = 4, .Age = 0.5f}, Vectors::Right, Vectors::Up);
    EXPECT_EQ(corners[0].Position, Vector3(-5, -1, 0));
    EXPECT_EQ(corners[2].Position, Vector3(1, 1, 0));
    EXPECT_EQ(corners[2].Uv, Vector2(0.5f, 0.5f));
}

}  // namespace
}  // namespace engine
