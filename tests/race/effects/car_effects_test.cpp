/*
 * Drives the visual effects of one fully built car through the events that the race would raise,
 * and reads the result from renderers, transforms, particle systems and the animator. The fixture
 * puts the car on the track, awaits its model and lets it settle, so each test begins with a car
 * at rest. Most effects take time, so the tests let the clock run to chosen moments in the middle
 * and after the end of a fade. Parts are looked up by the names they have in the model.
 */
#include "common/events/event_object.h"
#include "engine/animation/animator.h"
#include "engine/content/content.h"
#include "engine/effects/trail_renderer.h"
#include "engine/render/camera.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/body/animation_timeline.h"
#include "race/effects/body/ghost_look.h"
#include "race/effects/combat/blink_effects.h"
#include "race/effects/scenery/fireworks.h"
#include "race/effects/shader_id_lib.h"
#include "race/effects/speed/jet_engines.h"
#include "race/effects/speed/speed_light_trail.h"
#include "race/effects/wheels/drift_effect.h"
#include "race/items/visuals/shield_effects.h"
#include "race/model/base_car_builder.h"
#include "race/track/race_track.h"
#include "race/vehicle/body/virtual_body.h"
#include "spare/race/effects/body/demo_nitro_collect_effect.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

/// A car with its model, standing on the road.
class CarEffects : public test::CarTest {
protected:
    // The track has to be loaded first, because the car's place is taken from its path. The car is
    // switched on after the build has been awaited, and the half second lets it come to rest; the
    // shadow test takes its height at that moment for the road's.
    void SetUp() override {
        CarTest::SetUp();
        LoadTrack();
        const auto place = RaceTrack::Instance()->Path()->GetDirectionalPointAtDistance(10);
        Car = Instantiate(Content::Load<CarController>("gallery/FullyFittedCar"), place.Position, place.Rotation());
        Car->Machine->SetStats(50, 10, 280, 4, {}, 48, 1);
        Await(Car->Find<BaseCarBuilder>()->Build("Sport_Kestrel", {}, 10100, 10100, 10100, 0));
        Car->GetObject()->SetActive(true);
        RunSeconds(0.5);
    }

    // The name picks a node and T the component at or below it. Inactive ones are included, since
    // many tests ask for a part that an effect has switched off.
    template <class T = Renderer>
    Weak<T> Part(std::string_view name) const {
        return Car->FindDescendant(name)->FindInChildren<T>(Inactive::Include);
    }
    // Reads the value that an effect has set on this one renderer, not the one in the material it
    // may share with others.
    float ValueOf(std::string_view part, PropertyId id) const { return Part(part)->Overrides().GetFloat(id); }
    Weak<Animator> Body() const { return Car->FindInChildren<Animator>(); }

    Weak<CarController> Car;
};

TEST_F(CarEffects, TrailsAndFlamesLastWhileAnySourceHoldsThemAndOutliveAnEarlierFade) {
    const auto boost = [&](bool on) {
        Car->OnPlayBoosterVfx.Raise(on);
        Car->OnPlayJetFrameVFX.Raise(on);
    };
    const auto trail = Part<TrailRenderer>("TailLeft");
    const auto flame = Part("JetEngineParent");
    Car->OnRevEnd.Raise();
    // Each step, and whether they show a second later. The first end has no beginning.
    for (const auto& [on, shown] :
         {std::pair{false, false}, {true, true}, {true, true}, {false, true}, {false, false}}) {
        // Counted as holders, the steps give 0, 1, 2, 1 and 0. If the unmatched end at the start
        // counted as -1, the second step would reach only 0 and show nothing.
        boost(on);
        RunSeconds(1);
        EXPECT_EQ(trail->IsEnabled(), shown);
        EXPECT_EQ(flame->IsEnabled(), shown);
    }

    // The second start falls 0.2 s into the fade of the first. What is left of that fade must
    // neither switch the trail off later nor leave its lifetime shortened, hence the check for the
    // full 0.13.
    boost(true);
    boost(false);
    RunSeconds(0.2);
    boost(true);
    RunSeconds(1);
    EXPECT_TRUE(trail->IsEnabled());
    EXPECT_FLOAT_EQ(trail->Lifetime, 0.13f);
}

TEST_F(CarEffects, TheShadowStaysOnTheRoadAndFadesUntilTheCarIsOutOfReach) {
    const auto shadow = Part("Shadow");
    const float road = Car->GetTransform()->Position().y;
    // Changes the height alone and keeps x and z, so the road below stays the same. The two frames
    // let the shadow follow before it is read.
    const auto lift = [&](float height) {
        Car->Rb()->SetPosition({Car->Rb()->Position().x, road + height, Car->Rb()->Position().z});
        RunFrames(2);
    };
    EXPECT_NEAR(shadow->Overrides().GetColor(ShaderIDLib::TintColor).a, 0.6f, 0.01f);
    lift(4.5f);
    // The shadow has to stay at the road's height while the car is 4.5 m above it; only its alpha
    // tells of the lift, down from 0.6 to 0.25.
    EXPECT_NEAR(shadow->GetTransform()->Position().y, road, 0.2f);
    EXPECT_NEAR(shadow->Overrides().GetColor(ShaderIDLib::TintColor).a, 0.25f, 0.03f);
    lift(10);
    EXPECT_FALSE(shadow->IsActiveAndEnabled());
}

TEST_F(CarEffects, TheAnimatorHasEveryStateAndEachHitEndsInTheRestPose) {
    // Both loops cast a running number to the enum, so they rely on values that go up from 0
    // without a gap. The second one ends at FrontBounceStrong and does not reach a value added
    // after it.
    for (int state = 0; state < VehicleAnimationNewCount; ++state)
        EXPECT_TRUE(Body()->HasState(StateOf(VehicleAnimationNew(state)))) << state;
    for (int state = 0; state <= static_cast<int>(VehicleAnimation::FrontBounceStrong); ++state)
        EXPECT_TRUE(Body()->HasState(StateOf(VehicleAnimation(state)))) << state;

    using enum Ability::Identity;
    const auto model = Car->BodyTrans->Parent();
    for (const auto& [item, isThrown] :
         {std::pair{Rocket, true}, {Bazooka, true}, {Spike, true}, {Oil, false}, {Shockwave, false}}) {
        SCOPED_TRACE(EnumName(item));
        Car->OnPlayAbilityAnim.Raise(item, 1.5f, true);
        RunFrames(2);
        // Comparing two truth values checks both directions at once: a thrown car must rise faster
        // than 0.3 m/s, and the others must not.
        EXPECT_EQ(Car->Rb()->Velocity().y > 0.3f, isThrown);
        RunSeconds(0.15);
        EXPECT_GT(Angle(model->LocalRotation(), NoRotation), 10);
        // The wait also serves the next item, which has to start from the rest pose for its own
        // tilt of more than 10 degrees to count.
        RunSeconds(3);
        EXPECT_TRUE(Body()->IsInState("Idle"));
        EXPECT_LT(Angle(model->LocalRotation(), NoRotation), 0.5f);
    }
}

TEST_F(CarEffects, ParkingAt270DegreesSwingsTheBodyLeftAndHoldsIt) {
    Car->OnStartDrift.Raise({0, 270, 0}, 1);
    RunSeconds(0.5);
    // 270 degrees is the same heading as -90, so the short way is to the left. Halfway through the
    // 1 s turn the body stands at -45, which reads as 315; going right would give 135.
    EXPECT_NEAR(Body()->GetTransform()->LocalEulerAngles().y, 315, 4);
    EXPECT_LT(Body()->GetFloat("Drift"), 0);
    RunSeconds(1);
    EXPECT_NEAR(Body()->GetTransform()->LocalEulerAngles().y, 270, 0.1f);
    // With the animator off, nothing moves the body out of its parked pose.
    EXPECT_FALSE(Body()->IsEnabled());
}

TEST_F(CarEffects, ForcedSkidsReuseTheirMarksOnceTheseHaveFaded) {
    const auto marksAt = [](Vector3 place) {
        return std::ranges::count_if(Scenes::FindAll<Skid>(), [&](const auto& mark) {
            return Distance(mark->GetTransform()->Position(), place) < 4;
        });
    };
    // The number of marks before the first skid. It must be the same after all the skids below,
    // which shows that none of them added a mark for good.
    const auto marks = Scenes::FindAll<Skid>().size();
    const Vector3 first = Car->Rb()->Position();
    Car->OnDriftVFX.Raise(true);
    RunSeconds(0.2);
    Car->OnDriftVFX.Raise(false);
    RunSeconds(1);
    // Ten metres on is outside the 4 m circle of marksAt, so the new skid's marks are not counted.
    // The two at the first place are still there a second after their skid, so the second skid has
    // not taken them.
    Car->Rb()->SetPosition(first + Vector3(0, 0, 10));
    Car->OnDriftVFX.Raise(true);
    RunSeconds(0.2);
    EXPECT_EQ(marksAt(first), 2);
    Car->OnDriftVFX.Raise(false);

    for (int skid = 0; skid < 15; ++skid) {
        Car->OnDriftVFX.Raise(true);
        RunSeconds(0.2);
        EXPECT_TRUE(Car->FindInChildren<DriftEffect>()->IsSkidding());
        Car->OnDriftVFX.Raise(false);
        RunSeconds(0.2);
        EXPECT_FALSE(Car->FindInChildren<DriftEffect>()->IsSkidding());
    }
    EXPECT_EQ(Scenes::FindAll<Skid>().size(), marks);
}

TEST_F(CarEffects, BurstsKeepTheirSizeWhenTheCarIsSwitchedOnAgainAndInvisibilityGivesThePaintBack) {
    const auto burst = Part<Transform>("NitroCollectParticleBlue");
    const Vector3 size = burst->LocalScale();
    Car->GetObject()->SetActive(false);
    Car->GetObject()->SetActive(true);
    // Compared exactly, because a size that was scaled again at each switching on would drift from
    // the original.
    EXPECT_EQ(burst->LocalScale(), size);

    const auto body = Car->Data().GetValue(BlackboardKeys::Renderers)[0];
    const auto paint = body->SharedMaterials();
    Car->OnChangeInvisible.Raise(true);
    // The whole list of shared materials is compared, so the car must get back the same materials
    // in the same order.
    EXPECT_NE(body->SharedMaterials(), paint);
    EXPECT_FALSE(Part("Plate")->IsEnabled());
    Car->OnChangeInvisible.Raise(false);
    EXPECT_EQ(body->SharedMaterials(), paint);
    EXPECT_TRUE(Part("Plate")->IsEnabled());
}

TEST_F(CarEffects, AGroupOfTrailsCanHaveJetsOfItsOwnAndADemoCollectsNitro) {
    Car->OnRevEnd.Raise();
    const auto trails = Car->FindInChildren<SpeedLightTrail>();
    // The jet is handed to this group of trails directly, so its flame follows SetVisualJetFlame
    // without a booster event.
    trails->AddJetEngine({Car->FindInChildren<JetEngineEffect>()});
    trails->SetVisualJetFlame(true);
    RunSeconds(0.5);
    EXPECT_TRUE(Part("JetEngineParent")->IsEnabled());
    trails->SetVisualJetFlame(false);
    RunSeconds(0.5);
    EXPECT_FALSE(Part("JetEngineParent")->IsEnabled());

    Car->FindInChildren<DemoNitroCollectEffect>()->ActiveNitroCollectEffect();
    EXPECT_TRUE(Part<ParticleSystem>("NitroCollectParticleBlue")->IsPlaying());
}

TEST_F(CarEffects, AFlickerBlinksTheBodyAndLeavesItShown) {
    const auto body = Car->Data().GetValue(BlackboardKeys::Renderers)[0];
    Attach("Flicker", Car);
    // RunUntil gives up after its limit and returns false. The body must vanish within 0.25 s and
    // be back within 0.1 s; after a further half second, the last call has to run out its time
    // without seeing it hidden.
    EXPECT_TRUE(RunUntil([&] { return !body->IsEnabled(); }, 0.25));
    EXPECT_TRUE(RunUntil([&] { return body->IsEnabled(); }, 0.1));
    RunSeconds(0.5);
    EXPECT_FALSE(RunUntil([&] { return !body->IsEnabled(); }, 0.5));
}

TEST_F(CarEffects, ACarFadesWhileItStandsBetweenTheCameraAndThePlayer) {
    const auto body = Car->Data().GetValue(BlackboardKeys::Renderers)[0];
    const auto player = AddPlayerCar(16)->GetTransform();
    LoadObjects("{tag: MainCamera, Camera: {}}");
    const auto eye = Camera::Main()->GetTransform();
    // The place is local to the player, who is at 16 m on the path: 10 m behind is about 6 m, so
    // the car at 10 m is in the way. From 9 m to the side the view passes it by.
    eye->SetPosition(player->TransformPoint({0, 5.8f, -10}));
    EXPECT_TRUE(RunUntil([&] { return body->Opacity < 0.5f; }, 0.5));
    eye->SetPosition(player->TransformPoint({9, 3, -6}));
    EXPECT_TRUE(RunUntil([&] { return body->Opacity == 1; }, 0.5));
}

TEST_F(CarEffects, AHypercarCanCrossFadeIntoItsGhostAndBack) {
    AddTemplates(R"(Fading: {GhostLook: {invisibleMaterial: fx/ghost,
        ghostEffectSetting: {Method: BlendAlpha, EnterDuration: 1, ExitDuration: 1}}})");
    Car->Data().SetValue(BlackboardKeys::SkillType, CarType::HyperCar);
    const auto look = Instantiate(Content::Load<GhostLook>("Fading"), Car);
    const auto body = Car->Data().GetValue(BlackboardKeys::Renderers)[0];
    const auto shown = [&] {
        return std::ranges::count_if(Car->BodyTrans->FindAllInChildren<MeshRenderer>(),
                                     [](auto part) { return part->IsEnabled(); });
    };

    look->SwitchInvisible(true);
    // A quarter of the 1 s fade leaves an alpha of 0.75. Two renderers are on at that moment, as
    // the body and its ghost are drawn together; after the way back one is left.
    RunSeconds(0.25);
    EXPECT_NEAR(body->Overrides().GetFloat(ShaderIDLib::Alpha), 0.75f, 0.03f);
    EXPECT_EQ(shown(), 2);
    RunSeconds(1);
    EXPECT_FALSE(body->IsEnabled());
    EXPECT_FALSE(Part("Plate")->IsEnabled());
    look->SwitchInvisible(false);
    RunSeconds(1.1);
    EXPECT_TRUE(body->IsEnabled());
    EXPECT_TRUE(Part("Plate")->IsEnabled());
    EXPECT_EQ(shown(), 1);
}

TEST_F(CarEffects, ABlinkSwallowsTheModelAndGivesItBack) {
    const auto blink = Instantiate(Content::Load<BlinkEffect>("fx/Blink"), Car);
    const auto model = Car->BodyTrans->Parent();
    model->SetLocalPosition({0, 1.8f, 0});  // A hit has just thrown it up.
    blink->SetTarget(Car, 0.5f);
    blink->SetEnabled(true);
    // At 0.4 of the 0.5 s the model is nearly gone but the car is not yet in the other dimension.
    // At 0.6 s it is, with the model's scale and place restored, which also undoes the throw
    // above.
    RunSeconds(0.4);
    EXPECT_NEAR(model->LocalScale().x, 0.1f, 0.01f);
    EXPECT_FALSE(Car->IsInBlinkDimension);
    RunSeconds(0.2);
    EXPECT_EQ(model->LocalScale(), Vectors::One);
    EXPECT_EQ(model->LocalPosition(), Vectors::Zero);
    EXPECT_TRUE(Car->IsInBlinkDimension);
    RunSeconds(0.9);
    EXPECT_FALSE(Car->IsInBlinkDimension);
    // The reference is weak, so it turns false once the effect has been destroyed.
    EXPECT_FALSE(blink);
}

TEST_F(CarEffects, AShieldsBubbleOpensAndGoesBackToThePool) {
    const auto raise = [&] {
        return CarShieldEffect::Raise(Content::Load<SceneObject>("item/ShieldBubble"), Car->BodyTrans);
    };
    const auto bubble = raise();
    RunSeconds(0.3);
    EXPECT_EQ(ValueOf("Bubble", ShaderIDLib::Display), 1);
    bubble->DeactiveShield();
    // The bubble takes time to close: it is still active after 0.1 s and inactive after 0.4 s.
    RunSeconds(0.1);
    EXPECT_TRUE(bubble->IsActiveAndEnabled());
    RunSeconds(0.3);
    EXPECT_FALSE(bubble->IsActiveAndEnabled());
    // Getting the very same object again shows that it was kept for reuse and not destroyed.
    EXPECT_EQ(raise(), bubble);
}

TEST_F(CarEffects, TheWarningWallFadesInAsTheCarStrays) {
    Car->Rb()->SetPosition(Car->Rb()->Position() + Car->GetTransform()->Right() * 10.7f);
    Car->OnLeaveRoad.Raise(true);
    RunSeconds(0.3);
    EXPECT_NEAR(ValueOf("BoundaryEffectRight", ShaderIDLib::Alpha), 0.5f, 0.05f);
    Car->OnEnterRoad.Raise(true);
    // Checked with no frame in between, so coming back to the road must hide the wall at once and
    // not by a fade.
    EXPECT_FALSE(Part("BoundaryEffectRight")->IsEnabled());
}

TEST_F(CarEffects, FireworksLineTheRoadBeyondTheGateAndGoOffInTurn) {
    const auto show = Scenes::Find<GateFirework>();
    const auto lines = show->FindAllInChildren<FireWorkLine>();
    ASSERT_EQ(lines.size(), 7u);
    EXPECT_NEAR(RaceTrack::Instance()->Path()->GetClosestDistanceAlongPath(lines[1]->GetTransform()->Position()), 75,
                1);

    Content::Load<EventObject>("Win")->Raise();
    // At 0.6 s the show has reached the line at index 1 but not the next one, which proves the
    // delay between them.
    RunSeconds(0.6);
    EXPECT_TRUE(lines[1]->FindInChildren<ParticleSystem>()->IsPlaying());
    EXPECT_FALSE(lines[2]->FindInChildren<ParticleSystem>()->IsPlaying());
}

}  // namespace
}  // namespace race
