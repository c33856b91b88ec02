#pragma once

#include "data/records/chests/chest_config.h"
#include "data/rules/chests/chest_reward_data.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"
#include "engine/tasks/task.h"
#include "net/store/economy/chests.h"
#include "race/results/result_records.h"

namespace race {

/// Works out what the results say of the rewards for one race, which the player has by then, and opens its chest. The
/// results do not wait for that.
class RewardEndGameStategy : public Tracked {
public:
    /// Await it once, before reading the results.
    virtual Task<> Proccess() = 0;
    virtual EndGameUiType UiType() const = 0;

    /// Whether there is a chest, as far as is known: its opening may fail yet.
    bool HaveChest() const { return static_cast<bool>(ChestItem); }
    bool IsOpeningChest() const { return !_opening.IsDone(); }
    /// For one that nobody has answered for yet: the menu shows it, and here there is none any longer.
    void LeaveChestToMenu();

    List<Shared<RewardItem>> RewardItems;  ///< With their final quantities, which may be 0.
    List<RewardItemEndGameData> RewardItemsEndGameData = List<RewardItemEndGameData>::New();
    Shared<data::ChestItem> ChestItem;
    Shared<data::ChestRewardData> ChestRewardData;  ///< Once it is open.

protected:
    Task<> AddRow(Shared<RewardItem> line, bool isBonus = false);
    /// Begins to open one chest for free. A failure is logged, and leaves no chest.
    void OpenChest(int itemId);

private:
    Task<> GetChestDataFromServer();

    DataManagerStatic::ChestCall _reply;
    Task<> _opening;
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
    void ProcessChestReward();
};

/// A ranked race pays by place, and every third win of a season opens a chest. A lobby's race pays nothing.
class Reward_ChestPvP : public RewardEndGameStategy {
public:
    Reward_ChestPvP(bool isQualified, int position) : _isQualified(isQualified), _position(position) {}

    Task<> Proccess() override;
    EndGameUiType UiType() const override { return EndGameUiType::PvPChestProgress; }

private:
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
