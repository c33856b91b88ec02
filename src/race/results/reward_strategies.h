#pragma once

#include "data/records/chests/chest_config.h"
#include "data/rules/chests/chest_reward_data.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"
#include "engine/tasks/task.h"
#include "race/results/result_records.h"

namespace race {

/// Works out what the player gets for one race, and opens its chest. The chest's contents are the player's at once;
/// the other rewards are granted when the server has accepted the report.
class RewardEndGameStategy : public Tracked {
public:
    /// Await it once, before reading the results.
    virtual Task<> Proccess() = 0;
    virtual EndGameUiType UiType() const = 0;

    /// Whether a chest has been opened. Only then are the three chest fields filled.
    bool HaveChest() const { return static_cast<bool>(ChestRewardData); }

    List<Shared<RewardItem>> RewardItems;  ///< With their final quantities, which may be 0.
    List<RewardItemEndGameData> RewardItemsEndGameData = List<RewardItemEndGameData>::New();
    Shared<data::ChestItem> ChestItem;
    Shared<data::ChestRewardData> ChestRewardData;
    List<Shared<RewardItem>> RewardItemsByChest;  ///< One of each accessory, blueprint and car.

protected:
    Task<> AddRow(Shared<RewardItem> line, bool isBonus = false);
    /// Opens one chest for free. A failure is logged, and leaves no chest.
    Task<> GetChestDataFromServer(int itemId);
};

/// What the two campaign strategies share.
class CampaignRewardStrategy : public RewardEndGameStategy {
public:
    /// For the selected race.
    CampaignRewardStrategy(bool isQualified, int rank, int score, int lapCount);

protected:
    /// The race's lines, with their final quantities.
    List<Shared<RewardItem>> GetRewardConfig() const;
    /// The cash for points above the last star comes last, even when it is 0.
    Task<> ProcessBonusReward();

    Rules::RaceOutcome _outcome;
};

/// A chest is one of the race's reward lines.
class Reward_ChestByLevel : public CampaignRewardStrategy {
public:
    using CampaignRewardStrategy::CampaignRewardStrategy;

    Task<> Proccess() override;
    EndGameUiType UiType() const override { return EndGameUiType::Nomarl; }
};

/// Some stages of the campaign give a chest for their first win, and the others lead up to it.
class Reward_ChestByMap : public CampaignRewardStrategy {
public:
    using CampaignRewardStrategy::CampaignRewardStrategy;

    Task<> Proccess() override;
    EndGameUiType UiType() const override { return EndGameUiType::ChestProgress; }

private:
    Task<> ProcessChestReward();
};

/// A ranked race pays by place, and every third win of a season opens a chest. A lobby's race pays nothing.
class Reward_ChestPvP : public RewardEndGameStategy {
public:
    Reward_ChestPvP(bool isQualified, int position) : _isQualified(isQualified), _position(position) {}

    Task<> Proccess() override;
    EndGameUiType UiType() const override { return EndGameUiType::PvPChestProgress; }

private:
    Task<> ProcessChestReward();

    bool _isQualified;
    int _position;
};

/// The cycle of ranked wins that leads to a chest.
namespace ChestPvPHelper {

/// Whether the player qualified in the last ranked race.
bool& IsQualified();

constexpr int GetRequiredWinsForChest() {
    return Rules::RankedWinsForAChest;
}

/// The wins of the present cycle. It is full only right after the win that completes it.
int GetWinRatio();
bool HasPvPChest();

}  // namespace ChestPvPHelper

}  // namespace race
