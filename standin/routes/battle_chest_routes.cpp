// The chests that wins in the non-linear campaign earn, and their countdowns.

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/records/cars/car.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/chests/battle_chest_messages.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/rules/chests/battle_chest_price.h"
#include "data/rules/chests/chest_facts.h"
#include "data/rules/chests/chest_opening.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

Shared<BattleChestProgressConfig> RulesOf(DifficultType difficulty) {
    return Found(ConfigData::GetBattleChestConfig()->ProgressConfigs.Find(
        [&](const auto& each) { return each->Difficulty == difficulty; }));
}

Shared<BattleChestItem> ChestInSlot(const BattleChestInfo& chests, int slot) {
    Require(chests.ChestItems.HasIndex(slot) && chests.ChestItems[slot]->State != BattleChestState::None,
            ReturnCode::NotFound);
    return chests.ChestItems[slot];
}

/// One chest counts down at a time, and locks those that wait.
void UpdateLocks(const BattleChestInfo& chests) {
    const bool isBusy =
        chests.ChestItems.Any([](const auto& chest) { return chest->State == BattleChestState::InProgress; });
    for (const auto& chest : chests.ChestItems) {
        if (chest->State == BattleChestState::Locked || chest->State == BattleChestState::ReadyToUnlock)
            chest->State = isBusy ? BattleChestState::Locked : BattleChestState::ReadyToUnlock;
    }
}

Shared<BattleChestProgress> WinsOn(BattleChestInfo& chests, int map, DifficultType difficulty) {
    auto& ofMap = chests.Progress.GetOrAdd(std::to_string(map));
    if (ofMap.IsEmpty()) {
        for (const auto each : EnumValues<DifficultType>()) ofMap.Add(New<BattleChestProgress>({.Difficulty = each}));
    }
    return ofMap.Find([&](const auto& wins) { return wins->Difficulty == difficulty; });
}

BattleChestItem NewChest(const Account& account, DifficultType difficulty, int map) {
    const int tier = ConfigData::GetCarById(Rules::FindEquippedCar(*account.Player)->Id)->TierId;
    return {.State = BattleChestState::ReadyToUnlock,
            .Difficulty = difficulty,
            .ChestId = QuorUtils::GetBattleChestId(difficulty, tier),
            .MapIndex = map,
            .ChestUniqueId = account.InstanceIdOr(nullptr)};
}

/// Puts the chests that are won into free slots. For those that find none, the wins wait.
void PlaceWonChests(const Account& account) {
    auto& chests = *account.Player->BattleChestInfo;
    for (const auto& [map, ofMap] : chests.Progress) {
        for (const auto& wins : ofMap) {
            if (wins->Current < RulesOf(wins->Difficulty)->RequiredWins) continue;
            const auto slot =
                chests.ChestItems.Find([](const auto& each) { return each->State == BattleChestState::None; });
            if (!slot) return;

            *slot = NewChest(account, wins->Difficulty, std::stoi(map.Str()));
            wins->Current = 0;
            ++wins->RewardedCounts;
            ++chests.RewardedCounts;
        }
    }
}

/// The very first win earns a chest by itself.
Shared<Bytes> CountWin(Account& account, const UpdateBattleChestProgressRequestData& request) {
    Require(request.Map >= 0 && request.Map < ConfigData::GetTotalMap(CampaignModeType::NonLinear),
            ReturnCode::NotFound);
    const auto chests = account.Player->BattleChestInfo;
    const int required = RulesOf(request.Difficulty)->RequiredWins;
    const auto wins = WinsOn(*chests, request.Map, request.Difficulty);
    const bool isFirstWin = !std::exchange(chests->HasWonFirstMatch, true);
    chests->BattleChestInfoState = 1;
    wins->Current = isFirstWin ? required : std::min(wins->Current + 1, required);
    PlaceWonChests(account);
    UpdateLocks(*chests);
    return Wire(chests);
}

Shared<Bytes> ChangeBattleChestState(Account& account, const UpdateBattleChestRequestData& request) {
    const auto chests = account.Player->BattleChestInfo;
    const auto chest = ChestInSlot(*chests, request.SlotIndex);
    if (request.HasPlayedAnim) {
        chest->HasPlayedAnim = true;
    } else if (request.UpdateState == BattleChestState::InProgress && chest->State != BattleChestState::InProgress) {
        Require(chest->State == BattleChestState::ReadyToUnlock, ReturnCode::OtherInCountdown);
        chest->State = BattleChestState::InProgress;
        chest->UnlockTime = DateTime::UtcNow();
    } else if (request.UpdateState != chest->State) {
        Require(request.UpdateState == BattleChestState::Available && chest->State == BattleChestState::InProgress,
                ReturnCode::NoCountdown);
        Require(Rules::BattleChestReadyTime(*chest) <= DateTime::UtcNow(), ReturnCode::AlreadyCountdown);
        chest->State = BattleChestState::Available;
    }
    UpdateLocks(*chests);
    return Wire(New<UpdateBattleChestResponseData>({DateTime::UtcNow(), chests}));
}

Shared<Bytes> OpenBattleChest(Account& account, const OpenBattleChestRequestData& request) {
    const auto chests = account.Player->BattleChestInfo;
    const auto chest = ChestInSlot(*chests, request.SlotIndex);
    const int price = Rules::BattleChestOpenNowPrice(*chest, DateTime::UtcNow());
    account.Pay({.Gold = price});

    const auto rewards =
        Rules::GenerateChestRewards(*account.Player, {.ChestAmount = 1, .ChestId = chest->ChestId}, account.Id());
    account.GrantContents(rewards);
    account.CountForQuests(QuestKeyType::OpenChestNonLinear);
    account.CountForQuests(QuestKeyType::OpenChest);
    *chest = {};
    PlaceWonChests(account);
    UpdateLocks(*chests);
    return Wire(New<OpenBattleChestResponseData>({rewards, price, chests}));
}

void FillSlots(Account& account) {
    const auto chests = account.Player->BattleChestInfo;
    for (const auto& slot : chests->ChestItems) {
        if (slot->State == BattleChestState::None) *slot = NewChest(account, DifficultType::Easy, 0);
    }
    UpdateLocks(*chests);
}

}  // namespace

Routes BattleChestRoutes() {
    return {
        On(ApiList::UpdateBattleChestProgress, CountWin),
        On(ApiList::UpdateBattleChestStatus, ChangeBattleChestState),
        On(ApiList::OpenNowBattleChest, OpenBattleChest),
        On(ApiList::SpawnFullLockedBattleChests, FillSlots, Access::Developer),
    };
}

}  // namespace standin
