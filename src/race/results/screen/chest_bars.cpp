#include "race/results/screen/chest_bars.h"

#include <array>
#include <utility>

#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/chests/battle_chest.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "net/store/economy/battle_chests.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/race_results.h"
#include "race/results/race_kind.h"
#include "race/results/reward_strategies.h"
#include "race/results/screen/achievement_board.h"
#include "race/results/screen/reward_end_game.h"
#include "race/session/race_level_utilities.h"
#include "ui/icons/item_pictures.h"
#include "ui/popups/no_internet.h"

namespace race {

DESCRIBE(ChestCheckpointItem, FIELD(itemImage), FIELD(bumbSizeWhenReached), FIELD(OnReachThisCheckpoint),
         METHOD(BumbSize), METHOD(BumbColor));
DESCRIBE(EndgameChestProgressBar, FIELD(board), FIELD(progressImage), FIELD(ChestCheckpointItems),
         FIELD(progressingDuration));
DESCRIBE(EndGameChestPvPController, FIELD(canvasGroup), FIELD(_progress));
DESCRIBE(EndGameBattleChestInfo, FIELD(_chestImage), FIELD(_progressController), FIELD(_rewardEndGame),
         FIELD(activeGOs), FIELD(noInternetGO), FIELD(_noFreeSlotNote), FIELD(_delayProcessTime));

namespace {

/// An account that was made on the device has no record until the server has answered.
Shared<BattleChestInfo> BattleChests() {
    const auto kept = DataManagerStatic::PlayerData()->BattleChestInfo;
    return kept ? kept : New<BattleChestInfo>();
}

int BattleChestWins(const BattleChestInfo& info, int mapIndex, DifficultType difficulty) {
    const auto entry = info.Progress.GetOrDefault(std::to_string(mapIndex)).Find([&](const auto& progress) {
        return progress->Difficulty == difficulty;
    });
    return entry ? entry->Current : 0;
}

}  // namespace

void ChestCheckpointItem::ReachThisCheckPoint() {
    if (!std::exchange(_reached, true)) OnReachThisCheckpoint.Raise();
}

Tween EndgameChestProgressBar::StartChestBarProgressing(float progress, bool hasWonFirstMatchBefore) {
    for (const auto& mark : ChestCheckpointItems.Slice(0, ChestCheckpointItems.Count() - 1))
        mark->SetImageVisible(hasWonFirstMatchBefore);

    progressImage->SetFillAmount(0);
    return Tweens::Value(0.0f, Math::Clamp01(progress), progressingDuration,
                         Action<float>(Bind(this, [this, hasWonFirstMatchBefore](float fill) {
                             progressImage->SetFillAmount(fill);
                             CheckItemStatus(fill * 100, hasWonFirstMatchBefore);
                         })));
}

void EndgameChestProgressBar::WhenStarted() {
    board->SetCountDuration(progressingDuration);
}

void EndgameChestProgressBar::CheckItemStatus(float percent, bool hasWonFirstMatch) {
    constexpr std::array MarkPercents{33.3f, 66.6f, 100.0f};
    constexpr int LastMark = MarkPercents.size() - 1;
    for (int mark = hasWonFirstMatch ? 0 : LastMark; mark <= LastMark; ++mark) {
        if (percent >= MarkPercents.at(mark)) ChestCheckpointItems[mark]->ReachThisCheckPoint();
    }
}

Tween EndGameChestPvPController::PlayAnimation() {
    constexpr float FadeSeconds = 0.75f;
    if (!RaceKind::IsRanked()) return nullptr;

    GetObject()->SetActive(true);
    const float share = static_cast<float>(ChestPvPHelper::GetWinRatio()) / ChestPvPHelper::GetRequiredWinsForChest();
    return Tweens::Sequence(this)
        .Append(Tweens::Fade(canvasGroup, 1, FadeSeconds))
        .Append(_progress->StartChestBarProgressing(share, true));
}

void EndGameBattleChestInfo::WhenEnabled() {
    ShowConnection();
    if (!RaceKind::IsNonLinear()) return;

    QuorUtils::UpdateBattleChestEndGameSpriteVer2(_chestImage, RaceLevelUtilities::GetNonLinearDifficulty());
    ProcessData();
}

void EndGameBattleChestInfo::ShowConnection() {
    const bool isOffline = ConfigData::NoInternet();
    for (const auto& part : activeGOs) part->SetActive(!isOffline);
    noInternetGO->SetActive(isOffline);
}

Task<> EndGameBattleChestInfo::ProcessData() {
    constexpr float LongestWait = 10;  // The race's report may have met a gap in the connection.
    co_await WaitSeconds(static_cast<float>(_delayProcessTime) / 1000, DestructionToken());
    const auto isOnline = [] { return !ConfigData::NoInternet(); };
    if (!co_await WaitUntil(isOnline, DestructionToken()).OrAfterReal(LongestWait)) co_return;
    ShowConnection();

    const int map = RaceLevelUtilities::GetLatestNonlinearMap();
    const auto difficulty = RaceLevelUtilities::GetNonLinearDifficulty();
    const auto before = BattleChests();
    if (QuorUtils::PlayerRank() >= 0 && QuorUtils::PlayerRank() <= PodiumPlaces) {
        const auto reply = co_await DataManagerStatic::UpdateBattleChestProgress(map, static_cast<int>(difficulty));
        if (!IsAlive()) co_return;

        const int wins = BattleChestWins(*before, map, difficulty);
        if (DataManagerStatic::IsOk(reply)) {
            Log::Info("BattleChest: advance progress successfully, from {} to {} in map {} with difficulty {}", wins,
                      wins + 1, map + 1, EnumName(difficulty));
        } else {
            NoInternetHelper::CheckNoInternetInMacth();
        }
    }

    const auto after = BattleChests();
    const int required = ConfigData::GetRequiredWinsByDifficulty(static_cast<int>(difficulty));
    const bool hasNewChest = after->RewardedCounts > before->RewardedCounts;
    const int wins = hasNewChest ? required : BattleChestWins(*after, map, difficulty);
    _progressController->StartChestBarProgressing(static_cast<float>(wins) / static_cast<float>(required),
                                                  before->HasWonFirstMatch);
    _noFreeSlotNote->SetActive(!hasNewChest && wins >= required);
    if (hasNewChest)
        _rewardEndGame->AddRewardItem({.Icon = _chestImage->GetSprite(), .Quantity = 1, .Type = RewardType::Chest});
}

}  // namespace race
