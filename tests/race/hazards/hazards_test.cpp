/*
 * Sends cars past the hazards of a gallery scene that is laid over the track. Approach isolates
 * one hazard and starts a car well before it, BeginLap moves that car on a lap, which many hazards
 * wait for, and DrivePast and Park decide how far it goes. Results are read in road coordinates,
 * as distance, offset and height, or from the car's speed and the shoves it reports. Where a test
 * has a single car in the ranking, that car is both the leader and the last one, so its position
 * alone decides when a hazard appears, acts and goes.
 */
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/falling/falling_hazard.h"
#include "race/hazards/falling/hanging_loads.h"
#include "race/hazards/falling/rockfall.h"
#include "race/hazards/falling/rocks.h"
#include "race/hazards/falling/snowball.h"
#include "race/hazards/placement.h"
#include "race/hazards/props/scale_item_controller.h"
#include "race/hazards/props/stone_arch.h"
#include "race/hazards/traffic/bot_car_controller.h"
#include "race/hazards/traffic/canoe_controller.h"
#include "race/hazards/traffic/obstacle_cars.h"
#include "race/hazards/traffic/snowplow.h"
#include "race/hazards/traffic/trains.h"
#include "race/hazards/traffic/trucks.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/weapons/auto_cannon.h"
#include "race/items/weapons/rocket_target.h"
#include "race/track/race_coordinate.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

/// One car on the gallery track, which keeps its lane.
class HazardTest : public test::CarTest {
protected:
    static constexpr float RunUp =
        130;  ///< Clear of the trigger, and long enough for the protection of the start to end.

    // The gallery is loaded in addition to the track; loading it in the usual way would replace
    // the track that its hazards are placed on.
    void SetUp() override {
        CarTest::SetUp();
        LoadTrack();
        Scenes::Load("HazardGallery", LoadMode::Additive);
    }

    /// Leaves only that hazard, and puts the car before it, in a lane, at speed and still on lap 0.
    void Approach(std::string_view name, float lane) {
        // Neighbours are the hazard's siblings if it has a parent, and otherwise the roots of its
        // scene. Those with a TriggerPoint stay active, so a hazard set off by a separate trigger
        // still works.
        Hazard = Scenes::FindByName(name);
        for (const auto& other : Hazard->Parent() ? Hazard->Parent()->Children() : Hazard->GetScene()->Roots()) {
            if (other != Hazard && !other->Find<TriggerPoint>()) other->SetActive(false);
        }
        Place = Where(Hazard);
        Car = AddCar(Place.Distance - RunUp, lane);
        // The ranking holds this car alone. Cars that a test adds later do not enter it through
        // here, so they can stand at a hazard as victims without counting as leader or last.
        GameWorld::Data().SetValue(BlackboardKeys::ListCarRank, {Car});
        Car->OnImpactLeft += [this] { ++Shoves; };
        Car->OnImpactRight += [this] { ++Shoves; };
        StartRace();
        RunFrames(5);  // Until the start's lock has let go.
        // The speed is given at once, so the run-up is driven at about 48 m/s, the value from
        // which the hit cases measure the loss.
        Car->Rb()->SetVelocity(Car->GetTransform()->Forward() * 48.0f);
    }

    // Kept apart from Approach, so that a test can leave it out and drive by on lap 0.
    void BeginLap() const { Car->ChangeLap(); }

    /// Stops the car where it is.
    void Park() const {
        // The machine stays off until a test enables it again. With it running, the car would pull
        // away after its velocity has been cleared.
        Car->Machine->SetEnabled(false);
        Car->Rb()->SetVelocity({});
    }

    /// Until it is so far beyond the hazard's place. Gives its lowest speed on the way.
    float DrivePast(float by) {
        // The condition also takes the samples, so the lowest speed is that of this call alone and
        // a second call starts afresh. A negative distance stops short of the hazard. After 15 s
        // the check fails, but the speed is still returned.
        float lowest = Math::Infinity;
        EXPECT_TRUE(RunUntil(
            [&] {
                lowest = std::min(lowest, Length(Car->Rb()->Velocity()));
                return Car->DistanceOnPath() > Place.Distance + by;
            },
            15));
        return lowest;
    }

    static RaceCoordinate Where(Weak<SceneMember> thing) { return {thing->GetTransform()->Position(), HazardPath()}; }
    // Asks for the state within the hierarchy, so a part below a parent that is switched off
    // counts as hidden.
    bool Shows(std::string_view part) const { return Hazard->FindDescendant(part)->IsActiveInHierarchy(); }

    Weak<SceneObject> Hazard;
    RaceCoordinate Place;
    Weak<CarController> Car;
    // Counts the shoves from both sides together; the tests do not care which side was hit.
    int Shoves = 0;
};

struct HitCase {
    const char* Name;
    float Lane;
    bool Shoves;
    float SlowsBelow;  ///< From about 48 m/s.
    // How far beyond the hazard, in metres, the lowest speed is looked for. It is larger where the
    // contact comes later, as with the snowplow at 40 and the turning car at 160.
    float Until = 15;
};

class HazardHitTest : public HazardTest, public testing::WithParamInterface<HitCase> {};

TEST_P(HazardHitTest, ActsOnACarInItsWayWhichDrivesOn) {
    const auto& hit = GetParam();
    Approach(hit.Name, hit.Lane);
    BeginLap();

    // Up to 12 m before the hazard the car must have kept its speed, so a loss found by the next
    // call is the hazard's doing.
    EXPECT_GT(DrivePast(-12), 46);
    EXPECT_LT(DrivePast(hit.Until), hit.SlowsBelow);
    EXPECT_EQ(Shoves > 0, hit.Shoves);
    RunSeconds(2);
    // The hit must not end the drive: two seconds later the car is fast again, and it has not been
    // put back on the road.
    EXPECT_GT(Car->ForwardSpeed(), 25);
    EXPECT_EQ(Respawns, 0);
}

// The names are those of the objects in the gallery and also name the tests. The divider's limit
// of 49 is above the speed of arrival, so there it is the shove that counts.
INSTANTIATE_TEST_SUITE_P(Gallery, HazardHitTest,
                         testing::Values(HitCase{"Barrel", -4.4f, true, 44}, HitCase{"RoadBlock", 4.4f, true, 41},
                                         HitCase{"Divider", -4.4f, true, 49}, HitCase{"MudPatch", -4.4f, false, 46, 30},
                                         HitCase{"SandTrap", -4.4f, false, 45}, HitCase{"RumbleStrip", 4.4f, false, 37},
                                         HitCase{"FallingBell", 4.4f, true, 41},
                                         HitCase{"FallingCabin", 4.4f, true, 41},
                                         HitCase{"FallingContainer", 4.4f, true, 41},
                                         HitCase{"FallingIce", -4.4f, true, 41}, HitCase{"CrossingCar", 3.4f, true, 41},
                                         HitCase{"Snowplow", 6, true, 41, 40},
                                         HitCase{"TurningCar", -5, true, 41, 160}),
                         [](const auto& info) { return info.param.Name; });

TEST_F(HazardTest, AVehicleAppearsOnItsLapAndGoesBehindTheLastCar) {
    Approach("CrossingCar", -4.4f);
    const auto crossing = Hazard->FindInChildren<CarCrossingRoadController>();
    EXPECT_FALSE(Shows("ModelCar"));

    BeginLap();
    EXPECT_TRUE(Shows("ModelCar"));
    DrivePast(-3);
    EXPECT_TRUE(Shows("ModelCar"));
    // When the car is 3 m short of the place, the crossing one must be at 12.4 - 9 = 3.4, the very
    // lane in which the hit case above meets it.
    EXPECT_NEAR(Where(crossing).Offset, 12.4f - 9, 0.7f);
    DrivePast(40);
    EXPECT_FALSE(Shows("ModelCar"));
}

TEST_F(HazardTest, ACarOfAnEarlierLapSetsNothingOff) {
    Approach("FallingBell", -8.8f);
    DrivePast(40);
    EXPECT_FALSE(Hazard->FindInChildren<FallingHazard>()->IsOnGround());
    EXPECT_FALSE(Hazard->FindDescendant("Load")->Find<Renderer>()->IsEnabled());
    // Passing by on lap 0 must not use the hazard up: the load is still there to be shown as soon
    // as the lap begins.
    BeginLap();
    EXPECT_TRUE(Hazard->FindDescendant("Load")->Find<Renderer>()->IsEnabled());
}

TEST_F(HazardTest, PropsScatterLandAndGo) {
    Approach("Crates", 0);
    const auto pieces = Hazard->FindDescendant("Pieces")->Children();
    DrivePast(0);
    // The pieces are still there 3.5 s after the car has come through, and the first is gone a
    // second later, so their time runs out in between.
    RunSeconds(3.5);
    for (const auto& piece : pieces) {
        EXPECT_GT(Where(piece).Distance, Place.Distance + 20);
        EXPECT_TRUE(piece->IsActiveSelf());
    }
    RunSeconds(1);
    EXPECT_FALSE(pieces[0]->IsActiveSelf());
    // Light props may be hit without the car reporting a shove.
    EXPECT_EQ(Shoves, 0);
}

TEST_F(HazardTest, APlankFallsOffItsTrestleAndGoes) {
    Approach("Trestle", -4.4f);
    const auto plank = Hazard->FindDescendant("Plank");
    DrivePast(0);
    // The plank must be down but still visible at 1.5 s, and gone at 2.5 s.
    RunSeconds(1.5);
    EXPECT_LT(Where(plank).Height, 0.5f);
    EXPECT_TRUE(plank->IsActiveSelf());
    RunSeconds(1);
    EXPECT_FALSE(plank->IsActiveSelf());
}

TEST_F(HazardTest, ABallIsKickedAhead) {
    Approach("BeachBall", 4.4f);
    DrivePast(0);
    RunSeconds(0.5);
    EXPECT_GT(Where(Hazard->FindDescendant("Ball")).Distance, Place.Distance + 15);
}

TEST_F(HazardTest, TheWreckingBallSweepsTheRoadAndShovesACarBelowIt) {
    Approach("WreckingBall", 0);
    // The car that was driven up is stopped before it arrives, so the one placed below the ball is
    // the one to be hit.
    Park();
    int shoves = 0;
    const auto below = AddCar(Place.Distance, 0);
    // The handlers write to a local by reference. They are bound to this car, which is destroyed
    // at the end of the test, before the local goes out of scope.
    below->OnImpactLeft += Bind(below, [&] { ++shoves; });
    below->OnImpactRight += Bind(below, [&] { ++shoves; });
    float leftmost = 0;
    float rightmost = 0;
    for (int frame = 0; frame < 260; ++frame) {
        RunFrames();
        const float offset = Where(Hazard->FindDescendant("Cabin")).Offset;
        leftmost = std::min(leftmost, offset);
        rightmost = std::max(rightmost, offset);
    }
    // The reach to each side is 12 * sin(42) = 8.03, which the sampled extremes must come close
    // to.
    EXPECT_NEAR(leftmost, -8, 0.3f);  // 12 m at 42 degrees.
    EXPECT_NEAR(rightmost, 8, 0.3f);
    EXPECT_GT(shoves, 0);
    Destroy(below->GetObject());
    RunFrames();
}

TEST_F(HazardTest, TheCanoeSetsOffWithTheRaceStopsAtItsEndAndCanBeReset) {
    Approach("Canoe", 0);
    const auto canoe = Hazard->FindInChildren<CanoeController>();
    const Vector3 mooring = canoe->GetTransform()->Position();
    BeginLap();
    RunSeconds(4);  // The run-up begins before the gate.
    // The car stops but the race goes on, so the canoe has to finish its way by itself.
    Park();
    RunSeconds(13);
    // The end is given beside the path: at 260 m along it, 46 m to the negative side and 2.1 m
    // below.
    EXPECT_LT(Distance(canoe->GetTransform()->Position(),
                       Beside(HazardPath().GetDirectionalPointAtDistance(260), -46, -2.1f)),
              5);
    canoe->ResetAll();
    RunFrames(2);
    EXPECT_LT(Distance(canoe->GetTransform()->Position(), mooring), 0.01f);
}

TEST_F(HazardTest, ThePlowSpraysFromTheLeadersComingUntilTheLastCarIsWellPast) {
    Approach("Snowplow", -6);
    const auto plow = Hazard->FindInChildren<Snowplow>();
    const auto snow = Hazard->FindDescendant("SnowParticle")->Find<ParticleSystem>();
    BeginLap();
    DrivePast(-10);
    EXPECT_TRUE(snow->IsPlaying());
    // Two opposite directions give -1, so the spray has to point to the plow's left, within about
    // 26 degrees.
    EXPECT_LT(Dot(snow->GetTransform()->Forward(), plow->GetTransform()->Right()), -0.9f);
    DrivePast(70);
    EXPECT_FALSE(plow->IsSprayingSnow);
}

TEST_F(HazardTest, WhatOnlyEventsSetOffWorks) {
    const auto rockfall = Scenes::Find<TriggerRock>();
    AddTemplates(R"(
Streamer:
  use: Cone
  DecorationCollisionReactor: {ThingsToAttach: Ribbon, onCollisionEvent: Flag/GeneralObjectHandler.SetParentNull}
  children: [{name: Ribbon}, {name: Flag, GeneralObjectHandler: {}}])");
    const auto streamer = Instantiate(Content::Load<SceneObject>("Streamer"));
    // Fetched before the contact, because afterwards the flag has no parent and can no longer be
    // found below the streamer.
    const auto flag = streamer->FindDescendant("Flag");
    Car = AddCar(20);
    // Interact is called directly, in place of a collision. The ribbon must move over to the car,
    // while the event named in the template sets the flag free.
    streamer->Find<IInteractable>()->Interact(Car);
    EXPECT_TRUE(Car->FindDescendant("Ribbon"));
    EXPECT_FALSE(flag->Parent());

    const auto ball = Scenes::Find<SnowBallController>();
    // A frame is run before the start is noted, so the position is the one that Reset has to bring
    // back.
    RunFrames();
    const Vector3 start = ball->GetTransform()->Position();
    ball->StartMove();
    const auto bell = Scenes::Find<DynamicBellAnimation>();
    bell->TestActive();
    rockfall->ApplyExplosionForce();
    RunSeconds(0.2);
    EXPECT_NEAR(Angle(bell->GetTransform()->Up(), Vectors::Up), 15, 2);
    EXPECT_GT(Length(rockfall->FindInChildren<RockColliderController>()->Rb()->Velocity()), 0.5f);
    EXPECT_GT(Distance(ball->GetTransform()->Position(), start), 2);
    ball->Reset();
    RunFrames(2);
    EXPECT_LT(Distance(ball->GetTransform()->Position(), start), 0.01f);
}

TEST_F(HazardTest, ABlastMovesPropsAndBringsTheArchDown) {
    const auto host = SceneObject::Create("Rocket")->GetTransform();
    for (const auto* name : {"Cone", "Barrel"}) {
        const auto prop = Scenes::FindByName(name);
        const Vector3 start = prop->GetTransform()->Position();
        // The blast comes from 1 m behind the prop, so it has to drive it towards positive z.
        host->SetPosition(start + Vectors::Back);
        prop->Find<IRocketTarget>()->Interact(host);
        RunSeconds(0.5);
        EXPECT_GT(prop->GetTransform()->Position().z, start.z + 4.9f) << name;
    }
    const auto arch = Scenes::Find<StoneArch>();
    // The arch is brought down by its own method, without a rocket; 7 s are enough for the upper
    // rock to drop below 3 m.
    arch->Explosion();
    RunSeconds(7);
    EXPECT_LT(Where(arch->FindDescendant("LeftRock")).Height, 3);
}

TEST_F(HazardTest, LogsFallAndFreezeOnTheRoadWhileTheTruckCrossesOver) {
    Approach("LogTruck", -10);
    const auto truck = Hazard->FindInChildren<LogTruckController>();
    const auto logs = Hazard->FindDescendant("Logs")->Children();
    const auto bed = Hazard->FindDescendant("RbBody");
    BeginLap();
    // Asserted, as nothing below makes sense if the truck has not set off. The car is parked right
    // after, since a hazard goes away once the last car is past it.
    ASSERT_TRUE(RunUntil([&] { return truck->IsAction; }, 5));
    Park();
    RunSeconds(10);

    EXPECT_EQ(truck->State, CarBotState::End);
    EXPECT_NEAR(Where(truck).Offset, -7.5f, 1.5f);
    // The bed is a body of its own, so it is compared with the truck to show that it has not been
    // left behind when the logs fell.
    EXPECT_LT(Distance(bed->GetTransform()->Position(), truck->GetTransform()->Position()), 0.3f);
    for (const auto& log : logs) {
        // A log that has come to rest is made kinematic and no longer moves under forces.
        EXPECT_TRUE(log->Find<Rigidbody>()->IsKinematic());
        EXPECT_NEAR(Where(log).Height, 0.55f, 0.3f);
    }
}

TEST_F(HazardTest, ATruckAcrossTheRoadFadesWhereItsEndHidesThePlayer) {
    const auto player = AddPlayerCar(300)->GetTransform();
    LoadObjects("{tag: MainCamera, Camera: {}}");
    Camera::Main()->GetTransform()->SetPosition(player->TransformPoint({0, 5.8f, -10}));
    const auto truck = Scenes::FindByName("LogTruck")->FindDescendant("ModelCar");
    truck->SetActive(true);
    const auto opacity = [&] { return truck->FindInChildren<MeshRenderer>()->Opacity; };

    // The truck's forward direction is the player's right, so its length lies across the view.
    // Moving it 2.5 m further to the left takes its end out of the line between the eye and the
    // player.
    const auto across = LookRotation(player->Right());
    truck->GetTransform()->SetPositionAndRotation(player->TransformPoint({-3.5f, 0, -6}), across);
    EXPECT_TRUE(RunUntil([&] { return opacity() < 0.5f; }, 0.5));
    truck->GetTransform()->SetPositionAndRotation(player->TransformPoint({-6, 0, -6}), across);
    EXPECT_TRUE(RunUntil([&] { return opacity() == 1; }, 0.5));
}

TEST_F(HazardTest, TheOilTruckEndsOnItsSide) {
    Approach("OilTruck", -10);
    const auto truck = Hazard->FindInChildren<OilTruckController>();
    const auto tank = Hazard->FindDescendant("RbBody");
    BeginLap();
    ASSERT_TRUE(RunUntil([&] { return truck->IsAction; }, 5));
    Park();
    RunSeconds(5);

    EXPECT_NEAR(Where(truck).Offset, -4.5f, 1.5f);
    // An angle of 90 degrees between the tank's up and the world's means that it lies on its side.
    EXPECT_NEAR(Angle(tank->GetTransform()->Up(), Vectors::Up), 90, 8);
}

TEST_F(HazardTest, RocksComeDownOnTheRoadAndGoBehindTheLastCar) {
    Approach("Rockfall", -8.8f);
    BeginLap();
    DrivePast(-80);
    Park();
    Time::SetScale(0);  // A pause in mid-fall must not save up their weight.
    RunFrames(600);
    Time::SetScale(1);
    RunSeconds(13);
    for (const auto& rock : Hazard->FindAllInChildren<LooseRock>()) {
        // The rocks must be at rest on the road: kinematic, at a height of about 1.25 and less
        // than 12 m from the middle.
        EXPECT_TRUE(rock->Rb()->IsKinematic());
        EXPECT_NEAR(Where(rock).Height, 1.25f, 0.3f);
        EXPECT_LT(std::abs(Where(rock).Offset), 12);
    }
    // The parked car is also the last one, so it has to drive on past the place before the rocks
    // may disappear.
    Car->Machine->SetEnabled(true);
    DrivePast(50);
    EXPECT_FALSE(Shows("Falling"));
}

TEST_F(HazardTest, ASnowballStopsAtTheFirstTouchAndShattersAtTheSecond) {
    Approach("Snowball", 6);
    DrivePast(-80);
    Park();
    RunSeconds(4);
    const auto ball = Hazard->FindDescendant("Ball");
    // The ball has to come to rest at an offset of 7, since the two cars that touch it are placed
    // in that lane.
    EXPECT_NEAR(Where(ball).Offset, 7, 0.2f);

    // Each new car appears next to the ball, 2.5 m before or beyond it, so its touch counts
    // without any driving. The first raises the count to 1, and the second replaces the ball by
    // the heap.
    AddCar(Place.Distance - 2.5f, 7);
    RunFrames(3);
    EXPECT_EQ(ball->Find<SnowBallController>()->HitCount(), 1);
    EXPECT_TRUE(Shows("Ball"));
    AddCar(Place.Distance + 2.5f, 7);
    RunFrames(3);
    EXPECT_FALSE(Shows("Ball"));
    EXPECT_TRUE(Shows("Heap"));
    RunSeconds(0.5);
    // The heap grows to 0.3 * 7 = 2.1 in height, and half a second is enough for that.
    EXPECT_NEAR(Hazard->FindInChildren<ScaleItemController>()->GetTransform()->LocalScale().y, 0.3f * 7, 0.2f);
}

TEST_F(HazardTest, ACannonFlipsTheCarOnItsSpot) {
    // For a range of 20 at 45 degrees the speed is the root of 20 * 9.81, which is 14.007. Its
    // horizontal part is 9.905, and 20 / 9.905 gives a flight of 2.019 s.
    const auto arc = AutoCannonController::CalculateBallistic({}, {20, 0, 0}, 45);
    EXPECT_NEAR(arc.Speed, 14.007f, 0.001f);
    EXPECT_NEAR(arc.FlightTime, 2.019f, 0.001f);

    Approach("CastleCannon", -10);
    const auto victim = AddCar(Place.Distance - 6, 4.4f);
    BeginLap();
    // The victim stands 6 m before the cannon, in its line of fire. The attachment is a weak
    // reference, which the cast turns into the truth value that the condition needs.
    EXPECT_TRUE(RunUntil([&] { return static_cast<bool>(victim->FindAttachment<FlipRocketAttachment>()); }, 6));
    // The car that set the cannon off by coming near must not be hit itself.
    EXPECT_FALSE(Car->FindAttachment<FlipRocketAttachment>());
    EXPECT_EQ(Hazard->Find<AutoCannonController>()->CurrentState, CannonState::Hidden);
}

TEST_F(HazardTest, TrainsRunInTurnAndKnockACarOnTheCrossing) {
    Approach("LevelCrossing", -8.8f);
    const auto& trains = Hazard->Find<KinematicTrainObstacleController>()->Trains;
    bool isHit = false;
    // Two cars stand on the crossing, one on each side of its middle line along the road, and a
    // hit on either is enough.
    AddCar(Place.Distance + 2, 0)->OnImpactRight += [&] { isHit = true; };
    AddCar(Place.Distance - 2, 6)->OnImpactRight += [&] { isHit = true; };
    BeginLap();
    DrivePast(-80);
    Park();
    RunSeconds(4);
    EXPECT_TRUE(isHit);
    // The second train must not have begun when the first has already stopped; 6 s later it has
    // made its run as well.
    EXPECT_TRUE(trains[0].Stoped);
    EXPECT_FALSE(trains[1].Started);
    RunSeconds(6);
    EXPECT_TRUE(trains[1].Stoped);
}

TEST_F(HazardTest, TrafficDrivesFromTheStartUntilItIsHit) {
    const auto traffic = Scenes::Find<BotCarController>();
    Car = AddPlayerCar(250, -8.8f);
    GameWorld::Data().SetValue(BlackboardKeys::ListCarRank, {Car});
    RunFrames(2);
    BeginLap();
    RunSeconds(1);
    // The lap alone does not move the traffic: it stays at 400 until the start is signalled.
    EXPECT_NEAR(traffic->TravelDistance(), 400, 0.5f);

    Car->OnRevEnd.Raise();
    RunSeconds(2);
    // 36 m in 2 s is a speed of 18 m/s.
    EXPECT_NEAR(traffic->TravelDistance(), 436, 1);

    // There may be no source at all while nobody can hear it, so a missing one counts as silence.
    const auto isHeard = [&] {
        const auto engine = traffic->FindInChildren<AudioSource>();
        return engine && engine->IsPlaying();
    };
    EXPECT_FALSE(isHeard());
    LoadObjects("{use: race/Audio}");
    const auto ear = Spawn<AudioListener>()->GetTransform();
    // The ear goes from within the limit of 150 to beyond it and back, so the engine has to fall
    // silent and then start again.
    for (const float distance : {120.0f, 170.0f, 80.0f}) {
        ear->SetPosition(traffic->GetTransform()->Position() + Vector3(0, distance, 0));
        RunSeconds(0.1);
        EXPECT_EQ(isHeard(), distance < 150) << distance;
    }
    const float travelled = traffic->TravelDistance();
    traffic->Interact(Car);
    // The hit must silence the engine at once. The vehicle then stays where it is and is gone
    // after 3.1 s.
    EXPECT_FALSE(isHeard());
    RunSeconds(3.1);
    EXPECT_EQ(traffic->TravelDistance(), travelled);
    EXPECT_FALSE(traffic->GetObject()->IsActiveSelf());
}

}  // namespace
}  // namespace race
