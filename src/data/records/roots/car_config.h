/*
 * Declares the one record from which the game's design tables are reached: cars, prices, rewards,
 * ranks, combat, tutorials and more. Nested records are held through Shared, alone or inside lists
 * and dictionaries, so forward declarations are enough here and a change to one of those records
 * does not touch this header. Code that reads into a table must include that record's own header.
 * Since the installed object is shared, a change made through one holder is seen by the others.
 */
#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/record.h"

namespace data {

// CarType and EmotePack are missing from these declarations because they are dictionary keys, and
// come complete from the enum headers.
struct ABConfig;
struct Accessory;
struct AccessoryGuide;
struct AccessoryRecipe;
struct AccessorySet;
struct AdMobConfig;
struct BattleConfig;
struct BodyKit;
struct Car;
struct CarControlOptions;
struct CarPack;
struct CarRandomConfig;
struct ChestConfig;
struct CollectionConfig;
struct CollisionData;
struct CombatItemInfo;
struct CombatPowerConfig;
struct CombatSkillInfo;
struct ConvertItemToOtherItems;
struct DailyGiftConfig;
struct DecalExtend;
struct DesignConfigInfo;
struct EffectDatas;
struct Emote;
struct EventConfig;
struct GarageTutorial;
struct IdentifiData;
struct ItemPassiveEffectInfo;
struct LevelUpReward;
struct MainMenuTutorial;
struct MarketConfig;
struct MoneyConfig;
struct MoreCurrencyDailyByAds;
struct NotificationConfig;
struct OtherConfig;
struct PayloadCapacityConfig;
struct Price;
struct QuestConfig;
struct RankConfig;
struct RewardMapping;
struct RewardReplaceConfig;
struct ShopCashItem;
struct ShopCashTab;
struct ShowEventConfig;
struct ShowRoomConfig;
struct ShowroomChestItemInfo;
struct UnlockConfig;
struct VersionData;
struct WorkShopInfo;
struct WorkShopTutorial;

/// The root of the design configuration. Once installed it is shared, and read through `ConfigData`.
struct CarConfig {
    DESCRIBED(CarConfig);

    // The data:: prefix is needed because the member takes the type's name: inside the struct, the
    // bare name would then mean the member.
    Shared<data::BattleConfig> BattleConfig{};  ///< Comes in a file of its own, and is set here after decoding.
    // Grouped by type, so a search for one car of unknown type has to go through the lists of all
    // types.
    Dictionary<CarType, List<Shared<Car>>> Cars{};
    // Avatars, borders and regions share one element type, so the compiler cannot catch a mix-up
    // between the three lists.
    List<Shared<IdentifiData>> Avatars{};
    List<Shared<IdentifiData>> Borders{};
    List<Shared<IdentifiData>> Regions{};
    Shared<EffectDatas> EffectData{};
    Shared<OtherConfig> Others{};
    Dictionary<int, Shared<LevelUpReward>> LevelUpRewards{};  ///< By player level.
    List<Shared<ShopCashTab>> ShopCashLayout{};
    // With three prices, the first change costs entry 0, and the third and all later ones cost
    // entry 2.
    List<Shared<Price>>
        ChangeNickNamePrice{};  ///< By the number of earlier changes; the last price holds from there on.
    Shared<data::DailyGiftConfig> DailyGiftConfig{};
    Shared<data::ChestConfig> ChestConfig{};
    List<Shared<RankConfig>> RankConfigs{};
    List<Shared<Accessory>> Accessories{};
    // A single record despite the plural name, unlike RankConfigs, which is a list.
    Shared<QuestConfig> QuestConfigs{};
    Shared<data::AdMobConfig> AdMobConfig{};
    Shared<data::MoneyConfig> MoneyConfig{};
    Shared<data::EventConfig> EventConfig{};
    Shared<data::ConvertItemToOtherItems> ConvertItemToOtherItems{};
    Shared<VersionData> VersionConfig{};
    List<Shared<BodyKit>> BodyKits{};
    // The same surface id can stand in the body, rim and glass tables with a different price in
    // each, so pick the table by the part being painted.
    Dictionary<int, Shared<Price>> CarBodySurfacePrices{};  ///< By surface id, like the rim and glass prices.
    Dictionary<int, Shared<Price>> CarRimSurfacePrices{};
    Shared<data::RewardMapping> RewardMapping{};
    Shared<data::CollisionData> CollisionData{};
    // Holds just the price of a decal; its further data is in DecalExtends under the same id, and
    // nothing here ensures that an id is in both.
    Dictionary<int, Shared<Price>> Decals{};                ///< By decal id.
    Dictionary<int, Shared<WorkShopInfo>> WorkShopInfos{};  ///< By workshop level.
    Dictionary<EmotePack, List<Shared<Emote>>> Emotes{};
    Shared<data::ShowRoomConfig> ShowRoomConfig{};
    Dictionary<int, Shared<AccessoryRecipe>> AccessoryRecipes{};  ///< By recipe id.
    Shared<data::NotificationConfig> NotificationConfig{};
    // The three combat tables are plain lists without a key, so finding an entry means searching.
    List<Shared<CombatSkillInfo>> CombatSkillInfos{};
    List<Shared<CombatItemInfo>> CombatItemInfos{};
    List<Shared<ItemPassiveEffectInfo>> ItemPassiveEffectInfos{};
    Shared<data::CarRandomConfig> CarRandomConfig{};
    Shared<data::MarketConfig> MarketConfig{};
    Shared<data::CarControlOptions> CarControlOptions{};
    Dictionary<int, List<Shared<CarPack>>> CarPacks{};  ///< By group.
    Shared<data::CombatPowerConfig> CombatPowerConfig{};
    Dictionary<int, List<Shared<AccessorySet>>> AccessorySets{};      ///< By car id.
    Dictionary<int, List<Shared<AccessoryGuide>>> AccessoryGuides{};  ///< By car id.
    Dictionary<int, Shared<Price>> CarGlassSurfacePrices{};
    Shared<data::GarageTutorial> GarageTutorial{};
    Shared<data::ShowEventConfig> ShowEventConfig{};
    Shared<data::ABConfig> ABConfig{};
    // Reuses the cash shop's item type, so a change to ShopCashItem also affects the showroom
    // packs.
    List<Shared<ShopCashItem>> ShowroomPackConfig{};
    List<Shared<ShowroomChestItemInfo>> ShowroomChestConfig{};
    Shared<data::WorkShopTutorial> WorkShopTutorial{};
    Shared<data::UnlockConfig> UnlockConfig{};
    Dictionary<int, Shared<DecalExtend>> DecalExtends{};  ///< By decal id.
    Shared<data::RewardReplaceConfig> RewardReplaceConfig{};
    Shared<data::CollectionConfig> CollectionConfig{};
    Shared<data::MoreCurrencyDailyByAds> MoreCurrencyDailyByAds{};
    Shared<data::PayloadCapacityConfig> PayloadCapacityConfig{};
    Shared<DesignConfigInfo> ConfigInfo{};
    List<Shared<MainMenuTutorial>> MainMenuTutorials{};
};

}  // namespace data
