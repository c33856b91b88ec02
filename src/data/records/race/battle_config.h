#pragma once

#include "data/records/record.h"

namespace data {

struct AchievementConfig;
struct ActionOnGameConfig;
struct BonusCoefficient;
struct CampaignConfig;
struct CarEnemyInfo;
struct LobbyRoomSetting;
struct MapPvPConfig;
struct PVEConfig;
struct PvPConfig;
struct PvPMatchRewardConfig;
struct RankModeInfo;
struct RankTypeConverter;
struct RankingSeasonConfig;
struct RevConfig;
struct RewardItem;
struct TutorialConfig;

/// The root of "battle_data.bytes": the design data of racing.
struct BattleConfig {
    DESCRIBED(BattleConfig);

    Shared<data::PVEConfig> PVEConfig{};
    Shared<data::PvPConfig> PvPConfig{};
    String Version{};  ///< Start-up compares it with the server's to tell whether the file is current.
};

/// Everything about races against bots.
struct PVEConfig {
    DESCRIBED(PVEConfig);

    List<Shared<data::CampaignConfig>> CampaignConfig{};  ///< One entry a map.
    List<Shared<data::ActionOnGameConfig>> ActionOnGameConfig{};
    Shared<data::BonusCoefficient> BonusCoefficient{};
    List<Shared<CarEnemyInfo>> CarEnemyInfos{};
    List<Shared<AchievementConfig>> AchievementConfigs{};
    List<Shared<TutorialConfig>> TutorialConfigs{};                ///< Tutorial 1 is the first entry.
    List<Shared<data::CampaignConfig>> NonLinearCampaignConfig{};  ///< One entry a map; its races are the difficulties.
    Shared<data::RevConfig> RevConfig{};
};

/// Everything about races between players.
struct PvPConfig {
    DESCRIBED(PvPConfig);

    List<Shared<RankModeInfo>> RankModeInfos{};
    Shared<data::LobbyRoomSetting> LobbyRoomSetting{};
    Shared<data::MapPvPConfig> MapPvPConfig{};
    Dictionary<int, Dictionary<int, Shared<CarEnemyInfo>>> CarEnemyPvPs{};  ///< For the server.
    List<Shared<RankTypeConverter>> RankTypeConverters{};
    String MultiPlayVersion{};               ///< The matchmaking client sends it as its version.
    Dictionary<int, int> RankBonusPoints{};  ///< By finishing place.
    Shared<RewardItem> PvPEndGameChestReward{};
    List<String> BotNames{};  ///< For the server.
    List<Shared<RankingSeasonConfig>> RankingSeasonConfigs{};
    Shared<data::PvPMatchRewardConfig> PvPMatchRewardConfig{};
    int MatchesToUnlockCustomMode{};  ///< Ranked matches to finish before lobby rooms open.
};

/// Multipliers of the rewards of a campaign race.
struct BonusCoefficient {
    DESCRIBED(BonusCoefficient);

    float Rank1{};
    float Rank2{};
    float Rank3{};
    float BelowRank3{};
    float ReplayWin{};
    float ReplayLose{};
    float Increase1Star{};
    float Increase2Star{};
    float Increase3Star{};
    float AdsBonus{};                     ///< After the ad at the end of a race.
    float CashPerExcessPoint{};           ///< For each point above the last star's threshold.
    List<float> DifficultCoefficient{};   ///< By difficulty, in the non-linear campaign.
    List<float> RaceResultCoefficient{};  ///< By finishing place less 1; a place without an entry counts 1.
};

}  // namespace data
