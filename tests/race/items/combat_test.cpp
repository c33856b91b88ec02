#include "engine/cameras/impulse_source.h"
#include "race/items/field/electric_storm.h"
#include "race/items/field/oil_slick.h"
#include "race/items/field/steal_nitro.h"
#include "race/items/gadgets/magnet.h"
#include "race/items/gadgets/radar.h"
#include "race/items/gadgets/shield.h"
#include "race/items/gadgets/vacuum.h"
#include "race/items/hits/field_hits.h"
#include "race/items/hits/status_hits.h"
#include "race/items/hits/weapon_hits.h"
#include "race/items/pickups/item_icon.h"
#include "race/items/skills/meteor.h"
#include "race/items/skills/thunder_bolt.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/model/base_car_builder.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "services/race/game_static.h"
#include "spare/race/items/field/electric_bomb_controller.h"
#include "tests/race/items/item_test.h"

namespace test {
namespace {

using namespace race;

struct Attack {
    Ability::Identity Id;
    float Gap;
    float Offset;
    bool LocksSteering;
};

class Attacks : public ItemTest, public testing::WithParamInterface<Attack> {};

INSTANTIATE_TEST_SUITE_P(
    Items, Attacks,
    testing::Values(Attack{Ability::Identity::Rocket, 70, 4.4f, true}, Attack{Ability::Identity::Bazooka, 25, 0, true},
                    Attack{Ability::Identity::Shockwave, 0, 4.4f, true}, Attack{Ability::Identity::Oil, -25, 0, true},
                    Attack{Ability::Identity::Spike, -30, 0, true}, Attack{Ability::Identity::Storm, -25, 0, false}),
    [](const auto& info) { return EnumName(info.param.Id); });

TEST_P(Attacks, BrakeTheRivalWearOffAndWorkAgainFromThePool) {
    const auto attack = GetParam();
    Race(attack.Gap, attack.Offset);
    for (const int level : {0, 9}) {
        SCOPED_TRACE(level);
        Use(User, attack.Id, level);
        ASSERT_TRUE(Gets<BrakingHit>(Rival));
        const float before = Rival->ForwardSpeed();
        EXPECT_EQ(Rival->FindAttachment<BrakingHit>()->Master, User);
        EXPECT_EQ(Rival->FindAttachment<BrakingHit>()->SkillType, attack.Id);

        RunSeconds(0.45);
        // 35% or 53%, of which a durability of 280 lets 0.72 through.
        EXPECT_NEAR(Rival->ForwardSpeed() / before, level == 0 ? 0.75f : 0.61f, 0.12f);
        EXPECT_EQ(Rival->CantSteer().FinalStat(), attack.LocksSteering);
        EXPECT_FALSE(User->FindAttachment<BrakingHit>());
        ExpectBothRecover();
        Regroup(attack.Gap, attack.Offset);
    }
}

TEST_P(Attacks, BreakAShieldAndDoNothingElse) {
    const auto attack = GetParam();
    Race(attack.Gap, attack.Offset);
    int defences = 0;
    Rival->OnShieldDefend += [&] { ++defences; };
    Use(Rival, Item::Shield);
    Use(User, attack.Id);

    ASSERT_TRUE(RunUntil([&] { return defences > 0; }, 3.9));
    EXPECT_FALSE(Rival->FindAttachment<ShieldAttachment>());
    EXPECT_EQ(Rival->CombatNoticeInfo->SkillType, attack.Id);
    EXPECT_EQ(Rival->CombatNoticeInfo->Attacker, User);
    EXPECT_FALSE(Gets<BrakingHit>(Rival, 1));
    EXPECT_EQ(defences, 1);
}

TEST_F(ItemTest, OnlineARocketReportsOneHitAndLeavesItToTheRelay) {
    Race(50);
    GameStatic::SetNetwork(GameMode::PvP);
    int reports = 0;
    Rival->OnHeraldInteract += [&](Weak<BaseCarController>, MultiplayerInteractType) { ++reports; };
    Use(User, Item::Rocket);
    ASSERT_TRUE(RunUntil([&] { return reports > 0; }, 4));
    EXPECT_FALSE(Gets<BrakingHit>(Rival, 1.5));
    EXPECT_EQ(reports, 1);

    User->Data()
        .GetValue(BlackboardKeys::InteractableItemsMultiplay)[MultiplayerInteractType::Rocket]
        .First()
        ->MultiplayerInteract(Rival);
    EXPECT_TRUE(Rival->FindAttachment<FlipRocketAttachment>());
}

TEST_F(ItemTest, APeersRocketCatchesUpByItsLatency) {
    Race(90);
    Use(User, Item::Rocket);
    ASSERT_TRUE(RunUntil([] { return static_cast<bool>(Scenes::Find<RocketBrainExtend>()); }, 0.2));
    const auto rocket = Scenes::Find<RocketBrainExtend>();
    EXPECT_FALSE(rocket->HasPasStartTime);
    rocket->ScaleRemoteRocketBrainSpeed(0.1f);
    EXPECT_TRUE(rocket->HasPasStartTime);
    EXPECT_TRUE(Gets<FlipRocketAttachment>(Rival));
}

TEST_F(ItemTest, ARocketCanBeHeldAndCanWindItsWay) {
    Race(-60);
    // How much further above the road a rocket that has levelled out gets in the next half second.
    const auto rise = [&](RocketMoveType type) {
        Use(User, Item::Rocket);
        RunFrames(3);
        const auto rocket = Scenes::Find<RocketBrainExtend>();
        rocket->moveType = type;
        rocket->VirtualDeviation();
        const auto height = [&] {
            const auto place = rocket->GetTransform()->Position();
            return place.y - User->Path()->GetClosestPointOnPath(place).y;
        };
        RunFrames(75);
        const float before = height();
        RunFrames(30);
        const float after = height();
        const auto place = rocket->GetTransform()->Position();
        rocket->SetMoving(false);
        RunFrames(5);
        EXPECT_EQ(rocket->GetTransform()->Position(), place);
        rocket->DefaultSetup();
        RunSeconds(1);
        return after - before;
    };
    EXPECT_LT(rise(RocketMoveType::Normal), 0.2f);
    EXPECT_GT(rise(RocketMoveType::Snake), 0.25f);
}

TEST_F(ItemTest, TheTopLauncherFiresBothOfItsRockets) {
    Race(-60);
    Use(User, Item::Rocket, 9);
    const auto first = User->RocketModelTrans;
    RunSeconds(0.9);
    User->OnUseAbility.Raise();
    RunFrames(4);
    EXPECT_NE(User->RocketModelTrans, first);
    EXPECT_EQ(Scenes::FindAll<RocketBrain>().size(), 2);
    EXPECT_FALSE(User->CarAbilityControl->CurrentAbility);
}

TEST_F(ItemTest, ThePlayerIsWarnedOfARocketAndCanDodgeIt) {
    Race(80, 0, true);
    GameplayMonitor::Current().CanPlayerDodgeRocket = true;
    Use(User, Item::Rocket);
    ASSERT_TRUE(RunUntil([&] { return Rival->HasRocketAlert(); }, 1));
    EXPECT_FALSE(Gets<BrakingHit>(Rival, 11));
    EXPECT_FALSE(GameplayMonitor::Current().CanPlayerDodgeRocket);
    EXPECT_FALSE(Rival->IsShowingRocketAlert);
    EXPECT_TRUE(Scenes::FindAll<RocketBrain>().empty());
}

TEST_F(ItemTest, TheRocketSearchPrefersWhatItMetByTheLastCarInTheCone) {
    LoadTrack();
    const Weak<BaseCarController> me = AddCar(100), beside = AddCar(104, 10), ahead = AddCar(130), behind = AddCar(95);
    const auto find = [&](const List<Weak<BaseCarController>>& cars, float range) {
        return QuorUtilGP::FindRocketTarget(cars, {}, me->GetTransform(), me, range, 35).Car;
    };
    EXPECT_EQ(find({me, behind, beside, ahead}, 100), beside);
    EXPECT_EQ(find({ahead, beside}, 100), ahead);
    EXPECT_EQ(find({ahead, beside}, 20), beside);
    EXPECT_FALSE(find({me, behind}, 100));
    ahead->IsPlayerCar = true;
    EXPECT_EQ(find({ahead}, 100), ahead);
    EXPECT_FALSE(find({ahead}, 100));
}

TEST_F(ItemTest, DropsTellTheBotsWhereTheyLie) {
    Race(-60);
    for (const auto& [item, key] : {std::pair(Item::Oil, BlackboardKeys::OilDistanceOnPath),
                                    std::pair(Item::Spike, BlackboardKeys::SpikeDistanceOnPath),
                                    std::pair(Item::Storm, BlackboardKeys::ElectricstormDistanceOnPath)}) {
        const float here = User->DistanceOnPath();
        Use(User, item);
        RunSeconds(0.3);
        EXPECT_NEAR(GameWorld::Data().GetValue(key), here, 4) << key.Name();
    }
}

TEST_F(ItemTest, ASlickThatIsGivenItsOwnerLateSparesThatCar) {
    Race(-40);
    const auto slick = Place("item/OilSlick", Ahead(User, 20, 0));
    slick->SetActive(true);
    slick->Find<OilPuddle>()->SetOwner(User);
    EXPECT_TRUE(Gets<OilSkid>(Rival));
    EXPECT_FALSE(User->FindAttachment<OilSkid>());
}

TEST_F(ItemTest, BlinkJumpsItsDistanceAndASecondShieldAddsItsTime) {
    Race(-30);
    for (const float gap : {60.0f, 90.0f}) {
        Use(User, Item::Blink);
        RunSeconds(1.5);
        EXPECT_NEAR(User->CurrentDistance() - Rival->CurrentDistance(), gap, 3);
    }
    Use(User, Item::Shield);
    RunSeconds(1);
    Use(User, Item::Shield);
    EXPECT_NEAR(User->FindAttachment<ShieldAttachment>()->Timer(), 7, 0.05);
    ExpectBothRecover();
}

TEST_F(ItemTest, AMagnetDrawsTheCarAheadInUnlessThatIsShielded) {
    Race(60);
    Use(User, Item::Magnet);
    ASSERT_TRUE(Gets<MagnetAttachment>(Rival));
    RunSeconds(1.5);
    EXPECT_GT(User->ForwardSpeed(), Rival->ForwardSpeed() + 8);
    ExpectBothRecover();

    Use(Rival, Item::Shield);
    const float speed = Rival->ForwardSpeed();
    Use(User, Item::Magnet);
    RunSeconds(0.3);
    EXPECT_TRUE(Rival->FindAttachment<MagnetAttachment>());
    EXPECT_FALSE(Rival->FindAttachment<ShieldAttachment>());
    EXPECT_GT(Rival->ForwardSpeed(), speed - 1);
}

TEST_F(ItemTest, ARadarCutsNitroAndKeepsItOff) {
    Race(40);
    for (int use = 0; use < 2; ++use) {
        Rival->NitroTank->AddFullNitro(false);
        Attach("NitroAttachment", Rival);
        ASSERT_TRUE(Rival->IsNitroring());
        Use(User, Item::Radar);
        Attach("NitroAttachment", Rival);
        EXPECT_FALSE(Rival->IsNitroring());
        RunSeconds(3.2);
    }
    ExpectBothRecover();
}

TEST_F(ItemTest, TheNitroFieldDrainsACarWithinItsRadiusOnce) {
    Race(14, 4.4f);
    User->NitroTank->SetNitroStartGame(0);
    Rival->NitroTank->SetNitroStartGame(50);
    Use(User, Item::StealNitro);
    RunSeconds(3.5);
    EXPECT_FLOAT_EQ(Rival->NitroTankAmount(), 50);

    Regroup(3, 4.4f);
    Use(User, Item::StealNitro);
    RunSeconds(3.5);
    EXPECT_NEAR(Rival->NitroTankAmount(), 50 - 20 * 0.72f, 0.01);
    EXPECT_NEAR(User->NitroTankAmount(), 15 + 15 + 20 * 0.72f, 0.01);
}

TEST_F(ItemTest, AVacuumTakesASlickAndGivesItBackAsAnItem) {
    Race(55);
    Use(User, Item::Vacuum, 4);
    Use(Rival, Item::Oil);
    EXPECT_FALSE(Gets<BrakingHit>(User, 3));
    EXPECT_TRUE(Scenes::FindAll<OilPuddle>().empty());

    RunSeconds(3.6);
    const auto reward = User->CarAbilityControl->CurrentAbility;
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->Id, Item::Oil);
    EXPECT_EQ(reward->Level, 4);
}

TEST_F(ItemTest, AVacuumLeavesTheItemThatTheCarHasGotMeanwhile) {
    Race(55);
    Use(User, Item::Vacuum, 4);
    Use(Rival, Item::Oil);
    ASSERT_TRUE(RunUntil([] { return Scenes::FindAll<OilPuddle>().empty(); }, 3));
    User->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Item::Rocket, 0));
    EXPECT_TRUE(User->FindAttachment<VacuumAttachment>());

    ASSERT_TRUE(RunUntil([&] { return !User->FindAttachment<VacuumAttachment>(); }, 6));
    RunSeconds(1.5);
    ASSERT_TRUE(User->CarAbilityControl->CurrentAbility);
    EXPECT_EQ(User->CarAbilityControl->CurrentAbility->Id, Item::Rocket);
}

TEST_F(ItemTest, TheThunderBoltSlowsAndSilencesOrTakesAShield) {
    Race(-12, 4.4f);
    const float speed = Rival->ForwardSpeed();
    UseSkill(CarType::Sport);
    ASSERT_TRUE(Gets<SilentAttachment>(Rival));
    RunSeconds(1.5);
    EXPECT_LT(Rival->ForwardSpeed(), speed * 0.9f);
    ExpectBothRecover();

    Regroup(-12, 4.4f);
    Use(Rival, Item::Shield);
    UseSkill(CarType::Sport);
    EXPECT_FALSE(Gets<SilentAttachment>(Rival, 1));
    EXPECT_FALSE(Rival->FindAttachment<ShieldAttachment>());
}

TEST_F(ItemTest, TheMeteorRamsTheCarAhead) {
    Race(10);
    for (int use = 0; use < 2; ++use) {
        SCOPED_TRACE(use);
        UseSkill(CarType::Pickup);
        ASSERT_TRUE(Gets<CarHitMeteorAttachment>(Rival));
        EXPECT_FALSE(User->FindAttachment<CarHitMeteorAttachment>());
        EXPECT_LT(Length(Rival->Rb()->Velocity()), User->ForwardSpeed() * 0.85f);
        ExpectBothRecover();
        Regroup(6);
    }
    const auto reactor = Scenes::Find<MeteorSkillCollisionReactor>(Inactive::Include);
    EXPECT_TRUE(reactor->CanCollide(Rival, 1));
    EXPECT_FALSE(reactor->CanCollide(Rival, 1));
    RunSeconds(1.1);
    EXPECT_TRUE(reactor->CanCollide(Rival, 1));
}

TEST_F(ItemTest, WhatIsFittedToACarAlsoFitsAMonsterTruck) {
    AddContent({{"truck.models.yaml", "truck: {parts: [{box: [3.64, 2.87, 9.12]}]}"},
                {"truck.templates.yaml", "R_Monstertruck: {use: R_Pickup_Bison, set: {Shield: {mesh: truck}}}"}});
    LoadTrack();
    const auto car = Instantiate(Content::Load<CarController>("RaceCar"));
    Await(car->Find<BaseCarBuilder>()->Build("Monstertruck", {}, 0, 0, 0, 0));
    car->GetObject()->SetActive(true);
    EXPECT_TRUE(Approximately(car->PhysicCollider->GetTransform()->LocalScale(), {2, 1, 2}));
    EXPECT_FLOAT_EQ(car->FindInChildren<ItemMoving>()->GetTransform()->LocalPosition().y, 3.9f);

    UseSkill(CarType::Pickup, car);
    EXPECT_FLOAT_EQ(car->FindAttachment<MeteorSkill>()->Effect->GetTransform()->LocalScale().y, 2);
}

TEST_F(ItemTest, AHitCutsShortWhatIsAtWorkOnTheCar) {
    Race(-60);
    const auto expectCutShort = [&]<class Work>(std::type_identity<Work>) {
        SCOPED_TRACE(TypeName(typeid(Work)));
        RunSeconds(0.3);
        ASSERT_TRUE(User->FindAttachment<Work>());
        Attach("item/OilSkid", User);
        RunFrames(3);
        EXPECT_FALSE(User->FindAttachment<Work>());
        RunSeconds(2);
    };
    Use(User, Item::Magnet);
    expectCutShort(std::type_identity<MagnetSpawnerAttachment>());
    Use(User, Item::Vacuum);
    expectCutShort(std::type_identity<VacuumAttachment>());
    Use(User, Item::StealNitro);
    expectCutShort(std::type_identity<StealNitroSpawner>());
    UseSkill(CarType::Sport);
    expectCutShort(std::type_identity<ThunderBoltAttachment>());
    UseSkill(CarType::Pickup);
    expectCutShort(std::type_identity<MeteorSkill>());
    RunSeconds(10);

    Regroup(6);
    UseSkill(CarType::Pickup);
    Use(Rival, Item::Radar, 9);
    ASSERT_TRUE(Gets<RadarDefendAttachment>(Rival, 0.5));
    ASSERT_TRUE(Gets<CarHitMeteorAttachment>(Rival, 2));
    RunFrames(3);
    EXPECT_FALSE(Rival->FindAttachment<RadarDefendAttachment>());
}

TEST_F(ItemTest, AnInvulnerableCarDrivesThroughOil) {
    Race(30);
    UseSkill(CarType::HyperCar);
    Use(Rival, Item::Oil);
    EXPECT_FALSE(Gets<BrakingHit>(User, 2));
    EXPECT_GT(User->ForwardSpeed(), Rival->ForwardSpeed() + 3);
    ExpectBothRecover();
}

TEST_F(ItemTest, ABlinkLeavesASkillsProtectionAlone) {
    Race(30);
    const auto layer = [this] { return User->PhysicCollider->GetObject()->Layer(); };
    const int ownLayer = layer();
    UseSkill(CarType::HyperCar);
    Attach("item/BlinkGhost", User);
    RunSeconds(1.2);
    EXPECT_TRUE(User->IsInvisible);
    EXPECT_NE(layer(), ownLayer);
    RunSeconds(5);
    EXPECT_FALSE(User->IsInvisible);
    EXPECT_EQ(layer(), ownLayer);
}

TEST_F(ItemTest, FlightLiftsTheCarAndLandsIt) {
    Race(-30);
    for (int use = 0; use < 2; ++use) {
        UseSkill(CarType::Special);
        RunSeconds(3);
        EXPECT_GT(User->Height(), 2);
        ExpectBothRecover();
        EXPECT_NEAR(User->Height(), 0, 0.3);
    }
}

TEST_F(ItemTest, TheViewLurchesForwardAsThePlayersCarLosesSpeed) {
    Race(60, 0, true);
    ASSERT_TRUE(RunUntil([&] { return Rival->GetTransform()->Forward().z < 0.5f; }, 60)) << "the track never bends";
    const auto lose = [&] {
        Rival->Machine->ScaleSpeed(0.7f);
        RunFrames(2);
        return ImpulseSource::JoltAt(Rival->GetTransform()->Position()).Shift;
    };
    lose();  // A race's first loss is let pass.
    const Vector3 shift = lose();
    EXPECT_GT(shift.z, 0.1f);
    EXPECT_LT(std::abs(shift.x), shift.z / 4);
}

TEST_F(ItemTest, TheSpareWeaponsAndEffectsWork) {
    Race(-40, 4.4f);
    for (const char* key : {"gallery/Slow", "gallery/FastOilSkid"}) {
        const float speed = User->ForwardSpeed();
        Attach(key, User);
        RunSeconds(0.5);
        EXPECT_LT(User->ForwardSpeed(), speed * 0.75f) << key;
    }
    Attach("gallery/MissileLauncher", User);
    EXPECT_TRUE(Gets<FlipRocketAttachment>(Rival, 1.2));

    RunSeconds(3);
    Regroup(-60);
    Attach("gallery/ArmLauncher", Rival);
    EXPECT_TRUE(Gets<FlipRocketAttachment>(User));

    RunSeconds(5);
    Regroup(15);
    const auto plain = Place("gallery/PlainRocket", Ahead(User, 4, 0.8f))->Find<RocketBrain>();
    plain->MyCar = User;
    plain->GetObject()->SetActive(true);
    EXPECT_TRUE(Gets<FlipRocketAttachment>(Rival, 1));

    Use(User, Item::Storm);
    RunFrames(2);
    Place("gallery/ElectricBomb", Ahead(User, 0))->Find<ElectricBombController>()->InitExternal(User);
    EXPECT_TRUE(RunUntil([] { return Scenes::FindAll<ElectricStormController>().size() == 2; }, 1.3));
    Place("gallery/OilDrop", Ahead(User, -200, 1));
    EXPECT_TRUE(RunUntil([] { return !Scenes::FindAll<OilPuddle>().empty(); }, 1));
    Attach("gallery/Invisible", Rival);
    EXPECT_TRUE(Rival->IsInvisible);
    ExpectBothRecover();
}

}  // namespace
}  // namespace test
