#include "data/config/config_store.h"

#include "data/config/accessory_queries.h"
#include "data/config/bundle_queries.h"
#include "data/config/bundled_config.h"
#include "data/config/car_queries.h"
#include "data/config/game_flags.h"
#include "data/config/profile_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/device/config_helper.h"
#include "data/records/account/version.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/platform/platform.h"
#include "tests/support/engine_test.h"

namespace data::ConfigData {
namespace {

using ConfigStore = test::EngineTest;

/// Stores files that hold one thing of each cached kind, all with this id.
void StoreFilesWithId(int id) {
    SetCarConfig(New<CarConfig>({
        .Cars = {{CarType::Sport, {New<Car>({.Id = id, .TierId = id})}}},
        .Accessories = {New<Accessory>({.Id = id})},
        .Emotes = {{EmotePack::BasisPack, {New<Emote>({.Id = id})}}},
        .CarPacks = {{0, {New<CarPack>({.Id = id})}}},
        .ConfigInfo = New<DesignConfigInfo>({.Id = "V01_000" + std::to_string(id)}),
    }));
    SetBattleConfig(
        New<BattleConfig>({.PVEConfig = New<PVEConfig>({.CarEnemyInfos = {New<CarEnemyInfo>({.Id = id})}})}));
}

TEST_F(ConfigStore, NothingIsInstalledBeforeTheMergeOrWithoutARoot) {
    SetBattleConfig(New<BattleConfig>());
    MergeDataFile();
    StoreFilesWithId(1);
    EXPECT_FALSE(GetConfigData());
    EXPECT_TRUE(GetClientConfigId().IsNull());
    EXPECT_THROW(GetCarById(1), MissingError);
}

TEST_F(ConfigStore, AMergeLeavesNothingOfTheEarlierRootInTheCaches) {
    for (const int id : {1, 2}) {
        StoreFilesWithId(id);
        MergeDataFile();
        EXPECT_EQ(GetClientConfigId(), "V01_000" + std::to_string(id));
        EXPECT_TRUE(GetCarById(id));
        EXPECT_EQ(GetListTierId(), List<int>{id});
        EXPECT_TRUE(GetCarPackById(id));
        EXPECT_TRUE(GetAccessoryById(id));
        EXPECT_TRUE(GetCarEnemyInfoById(id));
        EXPECT_TRUE(GetEmoteByID(id));
    }
}

TEST_F(ConfigStore, ARootWithoutIdentityGetsTheFallbackId) {
    SetCarConfig(New<CarConfig>());
    MergeDataFile();
    EXPECT_EQ(GetClientConfigId(), "V00_0000");
    Errors.Expect("khong co ConfigInfo");
}

TEST_F(ConfigStore, EachCacheTreatsARepeatedIdInItsOwnWay) {
    StoreFilesWithId(1);
    MergeDataFile();
    auto& root = *GetConfigData();
    const auto firstPack = root.CarPacks[0].First();
    root.Cars.Add(CarType::Pickup, {New<Car>({.Id = 1})});
    root.Accessories.Add(New<Accessory>({.Id = 1}));
    root.CarPacks.Add(1, {New<CarPack>({.Id = 1})});
    for (const int id : {1, 2}) root.BattleConfig->PVEConfig->CarEnemyInfos.Add(New<CarEnemyInfo>({.Id = id}));

    EXPECT_THROW(GetCarById(1), KeyError);
    EXPECT_FALSE(GetAccessoryById(1));
    EXPECT_EQ(GetCarPackById(1), firstPack);
    EXPECT_EQ(GetCarEnemyInfos().Keys(), List<int>{1});
}

TEST_F(ConfigStore, AManualReloadInstallsTheBundledFiles) {
    Platform::Configure({.DataFolder = Platform::PersistentFolder(), .ReadOnlyFolder = Platform::PersistentFolder()});
    std::filesystem::create_directories(std::filesystem::path(Bytes_Stream_Shared_Path()).parent_path());
    StoreFilesWithId(2);
    MergeDataFile();
    ConfigHelper::InstanceToByteFile(std::exchange(GetConfigData()->BattleConfig, nullptr), Bytes_Stream_Battle_Path());
    ConfigHelper::InstanceToByteFile(GetConfigData(), Bytes_Stream_Shared_Path());
    StoreFilesWithId(1);
    MergeDataFile();
    ASSERT_TRUE(GetCarById(1));
    Flags().IsInMacth = true;

    ManualReload();
    EXPECT_TRUE(GetCarById(2));
    EXPECT_TRUE(GetCarEnemyInfoById(2));
    EXPECT_FALSE(Flags().IsInMacth);
    EXPECT_EQ(GetClientConfigId(), "V01_0001");
}

TEST_F(ConfigStore, BundlesAreFoundByTheLowerCaseStemOfAKey) {
    const List<String> names = {"o_cars_1", "Cars", "", "bundle", "bundle_cars"};
    SetMetaFileCollection(New<MetaFileCollection>(
        {.metaFiles = names.Select([](const String& name) { return New<MetaFile>({.name = name}); })}));
    EXPECT_EQ(GetBundleNames("Cars.Extra"), (List<String>{"o_cars_1", "bundle_cars"}));
    EXPECT_EQ(GetBundlePvPNames(), (List<String>{"Cars", "bundle_cars"}));
}

TEST_F(ConfigStore, ADeveloperNameIsPrefixedOnceAndCutByCharacters) {
    EXPECT_EQ(GetValidDevName("Đức", 6), "Dev_Đứ");
    EXPECT_EQ(GetValidDevName("Dev_Al", 6), "Dev_Al");
}

}  // namespace
}  // namespace data::ConfigData
