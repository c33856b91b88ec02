#include "menu/campaign/map/star_chest.h"

#include "common/flow/busy.h"
#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/button.h"
#include "menu/shared/rewards/open.h"
#include "net/store/progress/campaign.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"
#include "ui/popups/screen_chores.h"

namespace menu {
namespace {

constexpr int StarsOfAStage = 3;

int StarsOf(const Shared<MapProcessData>& map) {
    return map ? map->MatchProcessData.Sum(&MatchProcessData::TotalMissionComplete) : 0;
}

}  // namespace

DESCRIBE(ChestRewardCampaign, FIELD(StarValueTxt), FIELD(ChestAnim), FIELD(chestImage), FIELD(closedSprite),
         FIELD(openedSprite), METHOD(OnCheckClick));

void ChestRewardCampaign::SetDataCurrentMap(int index) {
    const auto maps = DataManagerStatic::CampaignProcess();
    const auto map = index < maps.Count() ? maps[index] : nullptr;
    const int all = StarsOfAStage * ConfigData::GetMaxMatchOnMap(index);

    mapIndex = index;
    StarValueTxt->SetText(fmt::format("{}/{}", StarsOf(map), all));
    SetChestState(StarsOf(map) < all     ? ChestState::Lock
                  : map->IsClaimedReward ? ChestState::Opened
                                         : ChestState::ReadyOpen);
}

void ChestRewardCampaign::SetChestState(ChestState state) {
    static const AnimatorId isFullStar("IsFullStar");
    chestState = state;
    chestImage->SetSprite(state == ChestState::Opened ? openedSprite : closedSprite);
    ChestAnim->SetBool(isFullStar, state == ChestState::ReadyOpen);
    Find<Button>()->SetInteractable(state != ChestState::Opened);
}

void ChestRewardCampaign::OnCheckClick() {
    static const AnimatorId chestLock("ChestLock");
    if (chestState == ChestState::Lock) {
        ChestAnim->SetTrigger(chestLock);
        ShowPopupFeedback(UITextContent::GetI2("Campaign/StarChestLocked"));
    }
    if (chestState == ChestState::ReadyOpen && !_isClaiming && !QuorUtils::CheckNoInternet())
        OnClaimRewardFullStar(mapIndex);
}

Task<> ChestRewardCampaign::OnClaimRewardFullStar(int campaignID) {
    const auto rewards = ConfigData::GetMapConfig(campaignID)->RaceConfig->Rewards;
    if (rewards.IsNull()) {
        Log::Error("Chưa config phần thưởng cho màn chơi");
        co_return;
    }

    const Busy claiming(_isClaiming);
    const auto reply = co_await Covered(
        DataManagerStatic::OnClaimCampaignReward(New<ClaimCampaignRewardRequestData>({.CampaignId = campaignID})));
    if (!CheckAccepted(reply)) co_return;

    PopupReward::Show(rewards, "ClaimCampaignReward", std::to_string(campaignID), false);
    if (IsAlive() && mapIndex == campaignID) SetDataCurrentMap(campaignID);
}

DESCRIBE(DifficultItem, FIELD(_difficultName), FIELD(_difficultColors));

std::string DifficultItem::GetDifficultyText(DifficultType difficulty) {
    return UITextContent::GetI2(difficulty == DifficultType::Hard     ? "ui_map_hard"
                                : difficulty == DifficultType::Normal ? "ui_map_normal"
                                                                      : "ui_map_easy");
}

void DifficultItem::OnLoadDifficultType(int difficultValue, MatchState matchState) {
    if (difficultValue >= 0 && difficultValue < std::ssize(_difficultColors))
        _difficultName->SetColor(matchState == MatchState::Locked ? Colors::White : _difficultColors[difficultValue]);
    _difficultName->SetText(GetDifficultyText(static_cast<DifficultType>(difficultValue)));
}

}  // namespace menu
