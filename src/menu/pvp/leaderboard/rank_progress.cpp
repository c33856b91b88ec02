/*
 * Shows the progress through one rank as a bar with claimable milestones along it, and drives the
 * dots that point to rewards still waiting. The panel holds the previewed rank: each change is
 * clamped first, then the icons, the bar and the milestones are drawn from it, and the dots are
 * refreshed last. Scores become shares of the rank's range, so the bar and its milestones use one
 * scale. A successful claim raises one event that refreshes the milestone cells and another that
 * refreshes the dots.
 */
#include "menu/pvp/leaderboard/rank_progress.h"

#include "data/config/rank_queries.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/rank_messages.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/pvp/events.h"
#include "menu/shared/rewards/open.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

bool IsClaimed(const RankMilestoneReward& milestone) {
    // Claims are recorded by the milestone's score, which serves as its key.
    return DataManagerStatic::GetPlayerRankClaimProgress().Contains(milestone.RankScore);
}

/// The first reward, as the cell shows it: gold shines, and cash is plain.
Shared<RewardItem> ShownReward(const RankMilestoneReward& milestone) {
    // Works on a copy, so the quality set here for display does not reach the configured reward.
    // The milestone must have at least one reward.
    const auto reward = New<RewardItem>(*milestone.Rewards.First());
    if (reward->ItemId == static_cast<int>(CurrencyId::Gold)) reward->Quality = static_cast<int>(Quality::Legendary);
    if (reward->ItemId == static_cast<int>(CurrencyId::Cash)) reward->Quality = static_cast<int>(Quality::Common);
    return reward;
}

/// Where a score lies between a rank's bounds.
float ShareOfRank(int rankId, int score) {
    const auto range = ConfigData::GetRankPointRangeById(rankId);
    // With bounds of 1000 and 1500, a score of 1200 gives 200 / 500 = 0.4. The result is not
    // clamped: a score outside the bounds gives less than 0 or more than 1.
    return (static_cast<float>(score) - range.x) / (range.y - range.x);
}

}  // namespace

DESCRIBE(RankMilestonePosition, FIELD(leftPoint), FIELD(rightPoint));
DESCRIBE(PvPMilestoneItem, FIELD(pointIcon), FIELD(rankPointGO), FIELD(rankPointTxt), FIELD(rankMilestonePosition),
         FIELD(claimBtn), FIELD(dimLock), FIELD(dimClaimed), FIELD(notify), FIELD(flareImg), METHOD(OnClaimBtnClick));
DESCRIBE(PvPLeaderBoard_ProcessPanel, FIELD(rankIconSO), FIELD(rankProcess), FIELD(currentRankIcon),
         FIELD(nextRankIcon), FIELD(prePreviewBtn), FIELD(nextPreviewBtn), FIELD(milestoneItem),
         FIELD(milestoneItemParent), METHOD(ShowPreviousRank), METHOD(ShowNextRank));
DESCRIBE(PvPRankLeaderBoard_Notify, FIELD(leftNotify), FIELD(rightNotify), FIELD(tabNotify), FIELD(processPanel));

void RankMilestonePosition::SetupPosition(float rankProcess) {
    _rankProcess = rankProcess;
    _rightEnd = rightPoint->Position();
    const auto left = leftPoint->Position();
    // Goes the given share of the way between the two points: from 100 to 500, a share of 0.25
    // lands on 200.
    GetTransform()->SetPosition(left + (_rightEnd - left) * rankProcess);
}

/// The bar changes its length with the screen.
void RankMilestonePosition::LateInFrame() {
    // Compares with the right end remembered at the last placing, so the milestone moves again
    // only when the bar has. The starting value of -1 keeps this idle until SetupPosition has been
    // called.
    if (_rankProcess >= 0 && rightPoint->Position() != _rightEnd) SetupPosition(_rankProcess);
}

void PvPMilestoneItem::WhenCreated() {
    // Every cell listens, because one claim can bring the rewards of several milestones and change
    // more than the cell that was tapped.
    EventManager::OnClaimPVPRankMilestone += Bind(this, &PvPMilestoneItem::SetupButtonState);
}

void PvPMilestoneItem::SetupData(Shared<RankMilestoneReward> rankMilestoneReward, float rankProcess) {
    _rankMilestoneReward = std::move(rankMilestoneReward);
    // Milestones at the very ends of the bar, at shares of 0 and 1, show neither the point's icon
    // nor its score.
    const bool isOnTheWay = rankProcess > 0 && rankProcess < 1;
    pointIcon->SetEnabled(isOnTheWay);
    rankPointGO->SetActive(isOnTheWay);
    rankPointTxt->SetText(ToText(_rankMilestoneReward->RankScore, "N0"));
    Init(ShownReward(*_rankMilestoneReward));
    rankMilestonePosition->SetupPosition(rankProcess);
    SetupButtonState();
}

void PvPMilestoneItem::SetupButtonState() {
    // A cell listens from its creation on, so the event can come before it has a milestone.
    if (!_rankMilestoneReward) return;
    const bool isLocked = DataManagerStatic::PlayerRankScore() < _rankMilestoneReward->RankScore;
    const bool canClaim = DataManagerStatic::CanClaimRankMilestone(*_rankMilestoneReward);
    for (const auto& dim : dimLock) dim->SetActive(isLocked);
    dimClaimed->SetActive(IsClaimed(*_rankMilestoneReward));
    claimBtn->SetInteractable(canClaim);
    notify->SetActive(canClaim);
    flareImg->PlayEffect(canClaim ? 1 : 0);
}

Task<> PvPMilestoneItem::OnClaimBtnClick() {
    // Blocks a second tap while the request is on its way. SetupButtonState at the end sets the
    // button again, also after a refusal.
    claimBtn->SetInteractable(false);
    // Lives outside the block below, so that the cover is gone before the popup with the rewards
    // opens.
    auto rewards = List<Shared<RewardItem>>::New();
    {
        const ResponseCover cover;
        const auto reply = co_await DataManagerStatic::ClaimPVPRankMilestoneMany(New<ClaimPVPRankMilestoneRequest>(
            {.SeasonID = DataManagerStatic::GetPVPSeasonId(), .RankScore = _rankMilestoneReward->RankScore}));
        if (CheckAccepted(reply) && reply->data) {
            for (const auto& milestone : reply->data->RankMilestoneRewards) rewards.AddRange(milestone->Rewards);
        }
    }
    // Stays empty after a refusal, and then there is neither a popup nor an event.
    if (!rewards.IsEmpty()) {
        PopupReward::Show({.rewardItems = rewards});
        EventManager::OnClaimPVPRankMilestone.Raise();
        MultiplayEventManager::UpdatePVPLeaderBoardNotify();
    }
    if (IsAlive()) SetupButtonState();
}

void PvPLeaderBoard_ProcessPanel::WhenCreated() {
    milestoneItem->GetObject()->SetActive(false);
    _milestoneItemPool = MonoPool<PvPMilestoneItem>(milestoneItem, milestoneItemParent);
}

void PvPLeaderBoard_ProcessPanel::SetupData() {
    ShowRankProcessInfo(DataManagerStatic::GetPlayerRankId());
}

void PvPLeaderBoard_ProcessPanel::ShowRankProcessInfo(int rankId) {
    // May be out of range here, since the previous and next buttons pass the rank plus or minus
    // one unchecked. UpdateButton has to come first, as it clamps the value that all the later
    // steps read.
    _previewRankId = rankId;
    UpdateButton();
    SetupIcon();
    SetupRankProcess();
    SetupMilestoneItem();
    MultiplayEventManager::UpdatePVPLeaderBoardNotify();
}

void PvPLeaderBoard_ProcessPanel::UpdateButton() {
    const auto ranks = ConfigData::GetRankTypeConverters();
    if (ranks.IsEmpty()) return Log::Error("RankConfig is null");

    const int lowest = ranks.OrderBy(&RankTypeConverter::RankId).First()->RankId;
    const int highest = DataManagerStatic::GetPlayerRankId();
    // The player can look back to the lowest rank but not beyond their own. With ranks from 1 and
    // the player at 5, 7 becomes 5 and 0 becomes 1. At either end the button that leads further is
    // hidden.
    _previewRankId = std::max(lowest, std::min(highest, _previewRankId));
    prePreviewBtn->GetObject()->SetActive(lowest < _previewRankId);
    nextPreviewBtn->GetObject()->SetActive(_previewRankId < highest);
}

void PvPLeaderBoard_ProcessPanel::SetupIcon() const {
    rankIconSO->SetupRankIcon(currentRankIcon, _previewRankId);
    rankIconSO->SetupRankIcon(nextRankIcon, _previewRankId + 1);
}

void PvPLeaderBoard_ProcessPanel::SetupRankProcess() const {
    const bool isPassed = _previewRankId < DataManagerStatic::GetPlayerRankId();
    // A rank already passed shows a full bar, since the player's score lies beyond its range and
    // would give more than 1.
    rankProcess->SetValue(isPassed ? 1 : ShareOfRank(_previewRankId, DataManagerStatic::PlayerRankScore()));
}

void PvPLeaderBoard_ProcessPanel::SetupMilestoneItem() {
    const auto milestones = ConfigData::GetRankMileStoneReward(DataManagerStatic::GetPVPSeasonId(), _previewRankId);
    _milestoneItemPool.BeginSetup();
    for (const auto& milestone : milestones)
        _milestoneItemPool.Get()->SetupData(milestone, ShareOfRank(_previewRankId, milestone->RankScore));
    _milestoneItemPool.EndSetup();
}

void PvPRankLeaderBoard_Notify::WhenCreated() {
    MultiplayEventManager::UpdatePVPLeaderBoardNotify += Bind(this, &PvPRankLeaderBoard_Notify::UpdateNotify);
}

void PvPRankLeaderBoard_Notify::UpdateNotify() {
    bool isBelow = false, isAbove = false, isAnywhere = false;
    const auto season = ConfigData::GetRankSeasonConfig(DataManagerStatic::GetPVPSeasonId());
    if (season && !season->RankRewardProcess.IsNull()) {
        for (const auto& [rankId, rank] : season->RankRewardProcess) {
            const bool isDue =
                rankId <= DataManagerStatic::GetPlayerRankId() && rank->RankMilestoneRewards.Any([](const auto& each) {
                    return DataManagerStatic::CanClaimRankMilestone(*each);
                });
            isAnywhere |= isDue;
            // Higher ranks light the right dot and lower ones the left. With the player at rank 5
            // and rank 3 in view, a reward due at 4 lights the right dot, one at 2 the left, and
            // one at 3 only the tab's, which any due reward lights.
            isAbove |= isDue && rankId > processPanel->PreviewRankId();
            isBelow |= isDue && rankId < processPanel->PreviewRankId();
        }
    }
    // Set on every call, so all three dots go out when the season has no configured rewards.
    tabNotify->SetActive(isAnywhere);
    rightNotify->SetActive(isAbove);
    leftNotify->SetActive(isBelow);
}

}  // namespace menu
