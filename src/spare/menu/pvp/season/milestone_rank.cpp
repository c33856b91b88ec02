#include "spare/menu/pvp/season/milestone_rank.h"

#include "common/loading/loading_helper.h"
#include "data/config/rank_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

const PropertyId ToggleGrayscale("_ToggleGrayscale");
constexpr int LastPageableType = 12;

std::string RankPicture(int rankType) {
    return fmt::format("Sprite/RankType/RankType_{}", rankType);
}

bool HasSteps(int rankType) {
    return !ConfigData::GetListRankConfigByRankType(rankType).IsEmpty();
}

}  // namespace

DESCRIBE(ChestItemLeaderBoard, FIELD(_chestIconRect), FIELD(_moveDistance), FIELD(_durationAnimChest));
DESCRIBE(MilestoneRank, FIELD(_currentRankIcon), FIELD(_progressImage), FIELD(_upRankButton), FIELD(_nextRankIcon),
         FIELD(_listRewardMileStoneRank), FIELD(_chest), FIELD(_listButtonDisplayNextRank),
         METHOD(OnClickDisplayNextRankButton));

void ChestItemLeaderBoard::WhenCreated() {
    _originalPosChest = _chestIconRect->AnchoredPosition().y;
}

void ChestItemLeaderBoard::CanClaimChest(bool canClaim) {
    GetObject()->SetActive(canClaim);
    _sequence.Kill();
    _chestIconRect->SetAnchoredY(_originalPosChest);
    if (!canClaim) return;
    _sequence = Tweens::Slide(_chestIconRect, Along::Y, _originalPosChest + _moveDistance, _durationAnimChest)
                    .With(Ease::InOutQuad)
                    .Repeat(Tween::Forever, Loop::Yoyo);
}

void MilestoneRank::LoadMilestoneRank(MilestoneRankData data) {
    _currentMilestoneRankData = std::move(data);
    const int type = _currentMilestoneRankData.CurrentRankType;
    LoadingHelper::LoadSpriteAsync(_currentRankIcon, RankPicture(type));
    LoadingHelper::LoadSpriteAsync(_nextRankIcon, RankPicture(type + 1));
    _listCurrentRankConfig = ConfigData::GetListRankConfigByRankType(type);

    for (int step = 0; step < std::ssize(_listRewardMileStoneRank); ++step) {
        const auto& cell = _listRewardMileStoneRank.at(step);
        cell->GetObject()->SetActive(_listCurrentRankConfig.HasIndex(step));
        if (!_listCurrentRankConfig.HasIndex(step)) continue;
        const auto& config = *_listCurrentRankConfig[step];
        cell->LoadRewardItemData(
            {.Index = step, .Score = config.RankScore, .MileStoneState = StateOf(step), .Rewards = config.Rewards});
    }

    const bool isFull = Progress() >= 1;
    _progressImage->SetFillAmount(Progress());
    _upRankButton->SetInteractable(isFull);
    _nextRankIcon->GetMaterial()->SetFloat(ToggleGrayscale, isFull ? 0 : 1);
    _chest->CanClaimChest(isFull);
    _listButtonDisplayNextRank.at(0)->SetInteractable(HasSteps(type - 1));
    _listButtonDisplayNextRank.at(1)->SetInteractable(type < LastPageableType && HasSteps(type + 1));
}

float MilestoneRank::Progress() const {
    const int before = ConfigData::GetLastPreviousRankPoint(_currentMilestoneRankData.CurrentRankType);
    const auto way = static_cast<float>(_listCurrentRankConfig.Last()->RankScore - before);
    return Math::Clamp01(static_cast<float>(_currentMilestoneRankData.CurrentRankScore - before) / way);
}

MileStoneState MilestoneRank::StateOf(int step) const {
    if (_currentMilestoneRankData.RewardClaimProgress.Contains(step)) return MileStoneState::Claimed;
    const bool isReached = _listCurrentRankConfig[step]->RankScore <= _currentMilestoneRankData.CurrentRankScore;
    return isReached ? MileStoneState::CanClaim : MileStoneState::Locked;
}

void MilestoneRank::OnClickDisplayNextRankButton(bool isNextRank) {
    auto shown = _currentMilestoneRankData;
    shown.CurrentRankType += isNextRank ? 1 : -1;
    LoadMilestoneRank(shown);
}

List<Shared<RewardItem>> MilestoneRank::GetListRewardItemAndAddRewardClaimProgress(int indexClaim) {
    auto& data = _currentMilestoneRankData;
    if (indexClaim != _listCurrentRankConfig.Count() - 1) {
        data.RewardClaimProgress.Add(indexClaim);
        return _listCurrentRankConfig[indexClaim]->Rewards;
    }
    auto rewards = List<Shared<RewardItem>>::New();
    for (int step = 0; step <= indexClaim; ++step) {
        if (!data.RewardClaimProgress.Contains(step)) rewards.AddRange(_listCurrentRankConfig[step]->Rewards);
    }
    ++data.CurrentRankType;
    data.RewardClaimProgress = List<int>::New();
    return rewards;
}

List<Shared<RewardItem>> MilestoneRank::GetListRewardItemAndAddRewardClaimProgress() {
    auto rewards = List<Shared<RewardItem>>::New();
    for (int step = 0; step < _listCurrentRankConfig.Count(); ++step) {
        if (StateOf(step) != MileStoneState::CanClaim) continue;
        rewards.AddRange(_listCurrentRankConfig[step]->Rewards);
        _currentMilestoneRankData.RewardClaimProgress.Add(step);
    }
    return rewards;
}

bool MilestoneRank::CheckAnyRewardUnClaimed() const {
    return std::ranges::any_of(_listRewardMileStoneRank, [](const auto& cell) {
        return cell->CurrentMileStoneState() == MileStoneState::CanClaim;
    });
}

}  // namespace menu
