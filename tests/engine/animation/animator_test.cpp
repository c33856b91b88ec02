/*
 * Tests the animator and the clip player by running whole frames and reading where a car's child,
 * Body, has come to. The fixture loads clips with plain numbers and a controller that blends,
 * fades and jumps between them, so each expected value can be worked out by hand from the time
 * that has passed. Events of the clips reach a catcher on the car, which keeps their words in
 * order.
 */
#include "engine/animation/animator.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/content_test.h"

namespace engine {

// Clips call Catch by its name, which is why it is described as a method below. A space after each
// word shows repeats: two ticks give "tick tick ".
class ClipEventCatcher : public Component {
public:
    DESCRIBED(ClipEventCatcher);

    void Catch(const std::string& word) { Caught += word + " "; }

    std::string Caught;
};
DESCRIBE(ClipEventCatcher, METHOD(Catch));

namespace {

/// Frames take a tenth of a second, and the body rests at (0, 1, 0).
class AnimatorTest : public test::ContentTest {
protected:
    AnimatorTest() {
        FrameSeconds = 0.1;
        // Left and right hold x at -4 and 8, and the hop raises y from 1 to 5 in 0.4 seconds.
        // Drive blends by Steer with an empty clip in the middle, and Jump leads to Hop from any
        // state.
        AddAssets(R"(
test_left: {AnimationClip: {tracks: {Body/position.x: -4}}}
test_right: {AnimationClip: {tracks: {Body/position.x: 8}}}
test_hop:
  AnimationClip:
    tracks: {Body/position.y: {0: 1, 0.4: 5, ease: Linear}, Body/rotation.y: {0: 0, 0.4: 360}}
    events: [{at: 0, call: Catch, with: up}, {at: 0.4, call: Catch, with: down}]
test_blink:
  AnimationClip:
    {length: 0.4, loop: true, tracks: {Body/active: {0: true, 0.15: false}}, events: [{at: 0.05, call: Catch, with: tick}]}
test_moves:
  AnimatorController:
    parameters: {Steer: 0, IsParked: false, Jump: trigger}
    states:
      Drive: {blend: Steer, clips: {-1: test_left, 0: {}, 1: test_right}, to: [{state: Park, when: IsParked and Steer < 0.5, fade: 0.4}]}
      Park: {clip: test_right, to: [{state: Drive, when: not IsParked, fade: 0}]}
      Hop: {clip: test_hop, to: [{state: Drive, fade: 0.2}]}
    any: [{state: Hop, when: Jump, fade: 0}]
)");
        Car = LoadObjects(R"(
name: Car
Animator: {controller: test_moves}
ClipEventCatcher: {}
children: [{name: Body}]
)")
                  ->Find<Animator>();
        Body = Named<Transform>("Body");
        Body->SetLocalPosition({0, 1, 0});
    }

    // Runs the frames first, so each call moves the time on.
    float XAfter(int frames) {
        RunFrames(frames);
        return Body->LocalPosition().x;
    }
    std::string Caught() const { return Car->Find<ClipEventCatcher>()->Caught; }

    static constexpr float Near = 1e-3f;
    Weak<Animator> Car;
    Weak<Transform> Body;
};

TEST_F(AnimatorTest, BlendsByAParameterAndLeavesOtherChannelsAlone) {
    Body->SetLocalPosition({0, 1, 7});
    // Steer is held within the outermost clips, so -3 gives the -4 of the left one. Between two
    // clips the blend is linear: 0.25 is a quarter of the way from 0 to 8, which is 2.
    for (const auto& [steer, x] : {std::pair(-3.0f, -4), {-0.5f, -2}, {0.0f, 0}, {0.25f, 2}, {2.0f, 8}}) {
        Car->SetFloat("Steer", steer);
        EXPECT_NEAR(XAfter(1), x, Near) << steer;
        EXPECT_EQ(Body->LocalPosition().z, 7);
    }

    // Counts only from here, after the frames above have played each clip of the blend.
    const test::AllocationCounter allocations;
    Car->SetFloat("Steer", 0.5f);
    RunFrames(5);
    EXPECT_EQ(allocations.Allocations(), 0U);
}

TEST_F(AnimatorTest, TransitionWaitsForAllItsConditionsThenFades) {
    Car->SetBool("IsParked", true);
    Car->SetFloat("Steer", 1);
    // Parked, but Steer is not below 0.5, so one condition alone must not start the transition.
    RunFrames();
    EXPECT_TRUE(Car->IsInState("Drive"));

    Car->SetFloat("Steer", -1);
    // A frame is a quarter of the fade of 0.4 seconds: from -4 towards 8 that makes -4 + 12 / 4 =
    // -1. Three more frames complete it.
    EXPECT_NEAR(XAfter(1), -1, Near);
    EXPECT_NEAR(XAfter(3), 8, Near);
    Car->SetBool("IsParked", false);
    // The way back has no fade, so a single frame shows the whole -4 of Drive.
    EXPECT_NEAR(XAfter(1), -4, Near);
}

TEST_F(AnimatorTest, TriggerPlaysAStateOnceWithItsEvents) {
    Car->SetTrigger("Jump");
    // After 0.2 seconds the hop is halfway from 1 to 5.
    RunFrames(2);
    EXPECT_NEAR(Body->LocalPosition().y, 3, Near);
    EXPECT_EQ(Caught(), "up ");
    // Now at 0.5 seconds: the hop has ended at 0.4, and half of the fade of 0.2 is over. Halfway
    // from 5 to the resting 1 is 3.
    RunFrames(3);
    EXPECT_NEAR(Body->LocalPosition().y, 3, Near) << "half faded out";
    EXPECT_NEAR(Body->Forward().z, 1, Near) << "a whole turn does not unwind";
    RunFrames(10);
    EXPECT_EQ(Body->LocalPosition().y, 1);
    EXPECT_EQ(Caught(), "up down ");
}

TEST_F(AnimatorTest, AnInterruptedFadeGoesOnFromWhereItWas) {
    // Keeps Park from going straight back to Drive.
    Car->SetBool("IsParked", true);
    Car->CrossFadeInSeconds("Park", 0.2f);
    // Half of the fade from 0 to 8.
    EXPECT_NEAR(XAfter(1), 4, Near);
    // Hop does not move x, so the fade leads from 4 to the resting 0, and 3 is a quarter of that.
    // Had it begun from the full 8 of Park, x would be 6. The unknown state must not disturb it.
    Car->CrossFade("Hop", 1);
    Car->CrossFade("Unknown", 0);
    EXPECT_NEAR(XAfter(1), 3, Near);
}

TEST_F(AnimatorTest, HoldsAPositionAtSpeedZeroAndRebinds) {
    Car->SetSpeed(0);
    Car->SetFloat("Steer", 1);
    // The start is a share of the clip: a quarter of 0.4 seconds is 0.1, where y is 2. At speed
    // zero three frames do not change that.
    Car->Play("Hop", 0.25f);
    RunFrames(3);
    EXPECT_NEAR(Body->LocalPosition().y, 2, Near);

    // Takes effect at once, without a frame: the pose, the state and the parameters are back where
    // they began.
    Car->Rebind();
    EXPECT_EQ(Body->LocalPosition(), Vector3(0, 1, 0));
    EXPECT_TRUE(Car->IsInState("Drive"));
    EXPECT_EQ(Car->GetFloat("Steer"), 0);
}

TEST_F(AnimatorTest, OverridesAClipOnlyForItself) {
    const auto other = Instantiate(Car);
    const auto clips = Car->Controller()->Clips();
    // Four, although five places name a clip, as Drive and Park share the right one. The second is
    // the empty clip that plays while Steer is 0, so replacing it shows in x at once.
    ASSERT_EQ(clips.size(), 4U);
    Car->OverrideClip(clips[1], Content::Load<AnimationClip>("test_right"));
    EXPECT_EQ(XAfter(1), 8);
    EXPECT_EQ(other->FindChild("Body")->GetTransform()->LocalPosition().x, 0);
}

TEST_F(AnimatorTest, ClipPlayerLoopsEndsAndReportsAMissingChild) {
    // Otherwise the animator would play on the same body as the clip player.
    Car->SetEnabled(false);
    const auto player = Car->GetObject()->Add<ClipPlayer>();
    player->PlayClip(Content::Load<AnimationClip>("test_blink"));
    RunFrames(2);
    EXPECT_FALSE(Body->GetObject()->IsActiveSelf());
    // At 0.5 seconds the loop of 0.4 is 0.1 into its second round, so the body is active again and
    // the tick at 0.05 has come twice.
    RunFrames(3);
    EXPECT_TRUE(Body->GetObject()->IsActiveSelf());
    EXPECT_EQ(Caught(), "tick tick ");

    Time::SetScale(0);
    player->SetUnscaled(true);
    player->PlayClip(Content::Load<AnimationClip>("test_hop"));
    // The time scale is zero, so only unscaled time can bring the clip past its 0.4 seconds. It
    // then stops and leaves the body at its last key.
    RunFrames(6);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(Body->LocalPosition().y, 5);

    Body->SetName("Renamed");
    player->PlayClip(Content::Load<AnimationClip>("test_left"));
    // Three frames miss the child, but it is reported once.
    RunFrames(3);
    EXPECT_EQ(Errors.Expect("position of 'Body'"), 1);
}

TEST_F(AnimatorTest, FaultyAssetsDoNotLoad) {
    const std::pair<const char*, const char*> rows[] = {
        {"AnimationClip: {tracks: {postion: 1}}", "did you mean 'position'"},
        {"AnimationClip: {tracks: {scale.w: 1}}", "no 'scale.w'"},
        {"AnimationClip: {tracks: {scale: {1: 1, 0: 0}}}", "rise in time"},
        {"AnimatorController: {states: {A: {to: [{state: B}]}}}", "no state 'B'"},
        {"AnimatorController: {states: {A: {to: [{state: A, when: Go}]}}}", "no parameter 'Go'"},
    };
    for (int number = 0; const auto& [asset, message] : rows) {
        const auto key = fmt::format("test_faulty{}", ++number);
        // Adding and loading are both inside, so the error may come from either.
        const auto load = [&] {
            AddAssets(fmt::format("{}: {{{}}}", key, asset));
            Content::Load<Asset>(key);
        };
        EXPECT_THAT(load, testing::ThrowsMessage<ContentError>(testing::HasSubstr(message)));
    }
}

TEST_F(AnimatorTest, AClipCarriesItsObjectAsFastAsItPlays) {
    AddAssets(R"(
test_stroll: {AnimationClip: {length: 1, loop: true, travel: [0, 0, 2], tracks: {Body/position.y: 1}}}
test_sprint: {AnimationClip: {length: 1, loop: true, travel: [0, 0, 6], tracks: {Body/position.y: 1}}}
test_pace:
  AnimatorController:
    parameters: {Pace: 0}
    states: {Go: {blend: Pace, clips: {0: test_stroll, 1: test_sprint}}}
)");
    const auto walker = LoadObjects(R"(
name: Walker
rotation: [0, 90, 0]
Animator: {controller: test_pace, OnTravel: Transform.Translate}
children: [{name: Body}]
)")
                            ->Find<Animator>();
    // One second of travel by 2 along the walker's own z, which its turn by 90 degrees lays along
    // the world's x.
    RunFrames(10);
    EXPECT_NEAR(walker->GetTransform()->Position().x, 2, 0.01f);

    walker->SetFloat("Pace", 0.5f);
    walker->SetSpeed(2);
    RunFrames(10);
    // Halfway between 2 and 6 is 4, and double speed makes it 8 in the next second.
    EXPECT_NEAR(walker->GetTransform()->Position().x, 2 + 8, 0.01f);
}

}  // namespace
}  // namespace engine
