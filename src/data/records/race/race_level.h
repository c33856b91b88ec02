#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

struct Barrier;
struct BattleChestReward;
struct BotSpawnItem;
struct CarEnemy;
struct CheckPointLapConfig;
struct EffectDatas;
struct EffectItemPos;
struct EliminationRoundConfig;
struct EntranceRequirement;
struct NitroAds;
struct NitroItem;
struct RaceLevel;
struct RaceRequirement;
struct RacingModeItem;
struct RankScoreInGameConfig;
struct RewardItem;
struct RocketModeConfig;
struct StarConfig;

/// The races of one campaign map.
struct RaceConfig {
    DESCRIBED(RaceConfig);

    List<Shared<RaceLevel>> RaceLevels{};  ///< In play order; the index is the match index.
    String MapName{};                      ///< Shown as the mission's name; it also finds the map within its chapter.
    String MapItemBG{};
    String LoadingMapBG{};
    List<Shared<RewardItem>> Rewards{};  ///< For collecting every star of the map.
    List<String> Tips{};
    Shared<data::RaceRequirement> RaceRequirement{};
};

/// The cars that a map asks for.
struct RaceRequirement {
    DESCRIBED(RaceRequirement);

    int IDPackIAP{};            ///< The store pack that is recommended for the map.
    List<int> CarIDRequires{};  ///< The first one's tier names the map in its chapter's caption.
    int CarPackID{};            ///< A car whose pack is recommended to a player who lacks power.
};

/// One race of a map. Selecting and setting up a race write to `Scene`, `Layout`, `Enemies` and
/// `PlayerStartPositionSlot` of the configuration's own record.
struct RaceLevel {
    DESCRIBED(RaceLevel);

    String Scene{};  ///< The track's scene.
    List<Shared<CarEnemy>> Enemies{};
    List<Shared<EffectItemPos>> ItemPos{};
    List<Shared<Barrier>> Barriers{};
    Shared<EffectDatas> EffectItemData{};  ///< When present, replaces the current item and effect settings.
    List<Shared<NitroItem>> NitroPos{};
    data::ModePlay ModePlay{};
    int EnergyConsumed{};
    List<Shared<data::StarConfig>> StarConfig{};  ///< The star missions, by star index.
    Shared<data::RankScoreInGameConfig> RankScoreInGameConfig{};
    List<Shared<RewardItem>> Rewards{};  ///< For winning.
    List<String> LoadingImages{};        ///< One is drawn at random, as is one of `Tips`.
    String Layout{};                     ///< The code of the layout that is loaded over the scene.
    List<String> Tips{};
    Shared<data::EntranceRequirement> EntranceRequirement{};
    Vector3D StartPos{};
    int Laps{};
    int FinishTimeRequired{};  ///< Seconds on the clock at the start of a rocket race.
    Shared<data::EliminationRoundConfig> EliminationRoundConfig{};
    Shared<data::CheckPointLapConfig> CheckPointLapConfig{};
    String MatchBG{};  ///< The picture on the match's node.
    String RacePreView{};
    List<int> StarScoreMilestones{};  ///< Points for one, two and three stars, before the lap count adjusts them.
    bool IsShowImperativeAds{};
    int IDChestReward{};
    Shared<data::RocketModeConfig> RocketModeConfig{};
    List<Shared<BotSpawnItem>> BotSpawnItems{};  ///< Given to every bot.
    int BotSkillLevel{};                         ///< Level of the bots' vehicles and abilities.
    String BrainSetOverride{};
    String DistanceSetOverride{};
    List<Shared<BattleChestReward>> BattleChest{};  ///< By difficulty, in the non-linear campaign.
    float FarClipPlane{};
    Shared<RewardItem> ChestReward{};  ///< The chest that a win can grant.
    Shared<data::NitroAds> NitroAds{};
    String BotBehaviourProfileOverride{};
    bool EnemyStatsFromConfig{};  ///< Otherwise, past the first map, the bots' cars match the player's tier.
    String BotItemRateProfile{};
    int PlayerStartPositionSlot{};  ///< Counted from 1; with 0 the race draws a slot and writes it here.
};

/// The place of one barrier.
struct Barrier {
    DESCRIBED(Barrier);

    int Id{};
    Vector3D Position{};
};

/// A star mission and its two parameters.
struct StarConfig {
    DESCRIBED(StarConfig);

    int Id{};
    int StarX{};
    int StarY{};
};

/// A combat item that the bots of a race hold.
struct BotSpawnItem {
    DESCRIBED(BotSpawnItem);

    int ItemId{};
    int Level{};
};

/// The rank score of a race.
struct RankScoreInGameConfig {
    DESCRIBED(RankScoreInGameConfig);

    List<Shared<RacingModeItem>> RacingModeItems{};  ///< By finishing result.
};

/// The rank score of one finishing result.
struct RacingModeItem {
    DESCRIBED(RacingModeItem);

    int ScoreFrame1{};  ///< In the first three plays of the race.
    int ScoreFrame2{};  ///< From the fourth play on.
};

}  // namespace data
