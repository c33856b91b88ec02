#include <limits>

#include "data/config/accessory_queries.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/customisation_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/cars/car_tuning.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "net/offline/local_account.h"
#include "net/store/garage/cars.h"
#include "net/store/garage/own_vehicle_info.h"
#include "net/store/player.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/bots/settings/bot_stats_balance.h"
#include "race/bots/settings/online_bots.h"
#include "race/session/modes/game_play_mode.h"
#include "race/session/preparation/bot_rules.h"
#include "race/session/preparation/director_preprocessing.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/preparation/race_preprocessing.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_names.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "tests/support/game/root_test.h"

namespace race {
namespace {

using Item = Ability::Identity;

class LineUp : public test::RootTest {
protected:
    static void Select(int map, int level) {
        DataManagerStatic::SetPlayerData(LocalDatabaseManager::LoadUserData());
        UserData::SelectStage({map, level});
        UserData::HandOverRace();
    }
};

TEST_F(LineUp, AccessoriesGiveTheirModelsEffectsAndStance) {
    // Epic parts of the starter car, for its first four slots.
    GameDataProcessor::AccessoryList parts;
    for (const int id : {10113, 10123, 10133, 10143}) parts.Add(New<AccessoryData>({.itemId = id}));
    const auto spoiler = ConfigData::GetAccessoryById(10143);
    spoiler->AdvantageEffectForItem = {New<ItemEffectBase>({.Id = 3, .BaseIndex = {0.1f, 0.2f}})};
    spoiler->DisadvantageEffectForItem = {New<ItemEffectBase>({.Id = 3, .BaseIndex = {0, 0.1f}})};
    parts[3]->advantageEffectForItem = {New<ItemPassiveEffectData>({.id = 3, .value = 1.5f})};
    parts[3]->disadvantageEffectForItem = {New<ItemPassiveEffectData>({.id = 3, .value = 0.5f})};
    parts[3]->combatItemId = 3;

    const auto models = NetVehicleInfoSupport::GetAccessoryData(parts, *ConfigData::GetCarById(101));
    EXPECT_TRUE(models[0].IsNull());
    EXPECT_EQ(models[4], "Sport_Kestrel_Spoiler_3");
    EXPECT_EQ(models[5], "Sport_Kestrel_Rim_0");
    ConfigData::GetBodyKit(101)->AccessoryIds = {{AccessoryType::Spoiler, 10141}, {AccessoryType::Rim, 10152}};
    const auto withKit = NetVehicleInfoSupport::GetAccessoryData(parts, *ConfigData::GetCarById(101), 101);
    EXPECT_EQ(withKit[4], "Sport_Kestrel_Spoiler_3");
    EXPECT_EQ(withKit[5], "Sport_Kestrel_Rim_2");
    EXPECT_FLOAT_EQ(GameDataProcessor::CalculateSpecialStats(parts)[Item::Rocket], -0.15f);
    EXPECT_EQ(NetVehicleInfoSupport::GetWheelsTransformId(parts, 101), 1);
    EXPECT_EQ(NetVehicleInfoSupport::GetWheelsTransformId(parts.Slice(0, 3), 101), 0);

    const CarData car{.CombatItemLevels = {New<CombatItemLevel>({3, 10}), New<CombatItemLevel>({12, 2})}};
    const auto abilities = NetVehicleInfoSupport::GetAbilities(car, parts);
    EXPECT_EQ(std::pair(abilities[0]->Id, int{abilities[0]->Level}), std::pair(Item::Rocket, 9));
    EXPECT_EQ(std::pair(abilities[1]->Id, int{abilities[1]->Level}), std::pair(Item::Radar, 1));
}

TEST_F(LineUp, ALevelBeyondTheAccelerationTableTakesItsLastEntry) {
    const auto preset = New<AdaptiveAccelerationPreset>({100, {{1, New<PhaseAccelerationPresets>({10, 50, 20})}}});
    EXPECT_EQ(NetVehicleInfoSupport::GetAccelerationPoints(preset, 4, 50, 55),
              (std::vector<Vector2>{{100, 10}, {180, 5}, {198, 2}}));
    EXPECT_EQ(NetVehicleInfoSupport::GetAccelerationPoints(preset, 1, 50, 55, 20)[1], Vector2(180, 10));
}

TEST_F(LineUp, BotsAvoidEachOthersColoursWhileTheyCan) {
    std::set<int> taken{1};
    EXPECT_EQ(BotRules::DrawBodySurface({20301, 20305}, taken), 20305);
    EXPECT_EQ(BotRules::DrawBodySurface({10301}, taken), 10301);
    EXPECT_EQ(BotRules::DrawBodySurface({}, taken), 0);
}

TEST_F(LineUp, APeersCarIsBroughtIntoRange) {
    const VehicleInformation car(NetVehicleInfo{
        .MaxSpeed = 1e30f,
        .MaxAcceleration = std::numeric_limits<float>::quiet_NaN(),
        .Durability = -5,
        .NitroDuration = 4,
        .Accessories = List<String>(std::vector<String>(200)),
        .Abilities = {New<NetAbility>({NetAbility::Identity::Oil, 200}), NetAbility::GetAbilityById(99)},
        .CombatSkillLevel = -3,
    });
    EXPECT_EQ(std::tuple(car.MaxSpeed, car.MaxAcceleration, car.Durability, car.NitroDuration),
              std::tuple(150, 0, 0, 4));
    EXPECT_EQ(car.Accessories.Count(), 9);
    ASSERT_EQ(car.Abilities.Count(), 1);
    EXPECT_EQ(car.Abilities[0]->Level, 9);
    EXPECT_EQ(car.CombatSkillLevel, 1);

    for (const auto& [surface, standBy] : {std::pair(10603, 1060), {7, 106}, {-1, -1}})
        EXPECT_EQ(RacePreprocessing::AddSecondLastDigit(106, surface), standBy);
}

TEST_F(LineUp, PastTheFirstMapBotsFollowTheDifficulty) {
    Select(1, 0);
    const int power = DataManagerStatic::GetCarEquippedPower();
    const auto balance = Content::Load<BotStatsBalanceSetupV2>("BotStatsBalance");
    balance->PickupBaseStats.Speed = 150;
    balance->PickupBonusStats.Speed = 2;

    // A margin that only equals a threshold does not reach it.
    for (const auto& [margin, speed] : {std::pair(0, 156.0f), {1, 148.0f}, {151, 140.0f}}) {
        UserData::RaceData()->EntranceRequirement->Power = power - margin;
        Scenes::Load("GamePlayBoostrap");
        Scenes::Find<GamePlayPreprocessing>()->SetEnabled(false);
        RunFrames(5);
        EXPECT_FLOAT_EQ(Content::Load<RaceInformation>("RaceInformation")->VehicleInfos[1]->MaxSpeed * 3.6f, speed);
    }
    EXPECT_EQ(RaceNames::GetMapNameI2().substr(0, 4), "7 - ");
}

TEST_F(LineUp, OnlineTheOwnPartsChangeWhatHitsDo) {
    Select(0, 0);
    constexpr int Bazooka = 5;
    const auto car = DataManagerStatic::CarDataEquip();
    const auto part = New<AccessoryData>({.instanceId = "spoiler", .itemId = 10144, .carDataEquipId = car->InstanceID});
    part->advantageEffectForItem = {New<ItemPassiveEffectData>({.id = Bazooka, .value = 0.5f})};
    DataManagerStatic::PlayerData()->AccessoryDatas.Add(part);

    auto members = List<Shared<ILobbyMember>>::New();
    for (const auto* const name : {"Ann", "Bob"}) {
        members.Add(New<Client>(String(name)));
        members.Last()->Data = New<MatchParticipantData>({.ProfileData = New<NetProfileData>({.Name = name}),
                                                          .VehicleData = NetVehicleInfoSupport::GetNetVehicleInfo()});
    }
    RaceParameters race{.Network = GameMode::PvP, .PlayerVehicleId = 1, .LobbyMembers = members};
    ChooseOnlineBots(race, 1, 0, 1);
    GameStatic::SetRace(race);
    Scenes::Load("GamePlayBoostrap");
    Scenes::Find<GamePlayPreprocessing>()->SetEnabled(false);
    RunFrames(5);

    const auto cars = Content::Load<RaceInformation>("RaceInformation")->VehicleInfos;
    EXPECT_TRUE(cars[0]->SpecialStats.IsEmpty());
    EXPECT_FLOAT_EQ(cars[1]->SpecialStats[Item::Bazooka], -12);  // Percent; a legendary part has 8 to 16.
}

TEST_F(LineUp, AnOnlineRaceIsNotNamedAfterTheCampaignsStage) {
    Select(2, 1);
    EXPECT_EQ(RaceNames::GetCampainLevelTrackingName(), "3-14");

    GameStatic::SetRace({.Network = GameMode::PvP, .Layout = "01.02.01"});
    EXPECT_EQ(RaceNames::StageId(), "01.02.01");
    EXPECT_FALSE(RaceLevelUtilities::CurrentRaceLevel());
}

TEST_F(LineUp, BuildersDescribeThePlayerAndTheEnemies) {
    Select(0, 0);
    UserData::RaceData()->Enemies[0]->BotExtends = New<BotExtends>({.BaseIndex = New<CarBaseIndex>({.Speed = 36})});
    UserData::RaceData()->Enemies[0]->Amount = 2;
    const GamePlayMode mode;
    std::vector<VehicleBuilder> bots(2);
    mode.SetEnemyBaseStats(bots);
    mode.SetEnemyVisualParameter(bots);
    mode.SetEnemyAbility(bots);
    EXPECT_EQ(bots[0].Information().MaxSpeed, 36);
    EXPECT_EQ(bots[0].Information().Skill, CarType::Pickup);
    EXPECT_EQ(bots[1].Information().Abilities.Count(), 6);
    EXPECT_EQ(mode.GetEnemyInfos().Count(), 6);
    EXPECT_FLOAT_EQ(mode.GetEnemyInfos()[1]->BaseIndex->Speed, 10);

    VehicleBuilder player;
    GameDataProcessor::HandlePlayerVehicle(player.WithSourcePrefab(Content::Load<BaseCarController>("RaceCar")));
    const auto car = Await(player.Build());
    EXPECT_EQ(car->Name(), DataManagerStatic::NickName());
    EXPECT_EQ(car->Data().GetValue(BlackboardKeys::SkillType), CarType::Sport);
}

}  // namespace
}  // namespace race
