/*
 * Fills one row of the leaderboard from the data that the scrolling list hands over. The loader
 * unpacks that data and hides the row when there is none; otherwise the row sets its place,
 * portrait, rank and the reward that the place would bring. The row keeps the racer it shows, so
 * that a tap can look up the friend status and open the menu for that player. Taps on the player's
 * own row do nothing.
 */
#include "menu/pvp/leaderboard/leader_board_row.h"

#include "data/config/rank_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/input.h"
#include "engine/text/format.h"
#include "menu/chat/open.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "net/store/social/friends.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// What the season's end brings that place; absent for none.
Shared<RewardItem> RewardOf(int rankNumber, PVPLeaderBoardSection section) {
    const int season = DataManagerStatic::GetPVPSeasonId();
    const auto bands = section == PVPLeaderBoardSection::Country ? ConfigData::GetPVPTopRegionRankRewards(season)
                                                                 : ConfigData::GetPVPTopWorldRankRewards(season);
    // Takes the first band that reaches down to the place, so the bands must come in rising order
    // of TopRank. With bands ending at 1, 3 and 10, place 2 gets the band ending at 3, and place
    // 11 gets nothing.
    const auto band = bands.Find([=](const auto& each) { return each->TopRank >= rankNumber; });
    return band && !band->Rewards.IsEmpty() ? band->Rewards.First() : nullptr;
}

}  // namespace

DESCRIBE_ENUM(PVPLeaderBoardSection, Country, World);
DESCRIBE(PvPLeaderBoard_ClientItem, FIELD(backGroundImg), FIELD(backGroundOtherSprite), FIELD(backGroundSelfSprite),
         FIELD(rankNumberTxt), FIELD(rankNumberBGImg), FIELD(rankNumberTop1Sprite), FIELD(rankNumberTop2Sprite),
         FIELD(rankNumberTop3Sprite), FIELD(rankNumberTopOtherSprite), FIELD(portrait), FIELD(rankIconSO),
         FIELD(playerNameTxt), FIELD(rankIconImg), FIELD(rankTypeTxt), FIELD(rankPointTxt), FIELD(rewardItemBase),
         METHOD(ShowPopupListButton));
DESCRIBE(PvPLeaderBoard_ClientItemDataLoader, FIELD(clientItem));

bool IsPlayer(const PVPLeaderBoardData& row) {
    return DataManagerStatic::PlayerData() && row.AccountID == DataManagerStatic::PlayerData()->AccountId;
}

void PvPLeaderBoard_ClientItem::SetupData(const PvPLeaderBoard_ClientItemDataLoaderData& row) {
    if (!row.LeaderBoardData) return;
    _leaderBoardData = row.LeaderBoardData;
    const auto& racer = *_leaderBoardData;

    const std::array medals{rankNumberTop1Sprite, rankNumberTop2Sprite, rankNumberTop3Sprite};
    // Places 1 to 3 have their own sprite, at index place - 1. The check keeps that index within
    // the array for every other place.
    const bool hasMedal = row.RankNumber >= 1 && row.RankNumber <= std::ssize(medals);
    // Pads to two digits: 7 becomes "07", while 100 stays as it is.
    rankNumberTxt->SetText(fmt::format("{:02}", row.RankNumber));
    rankNumberBGImg->SetSprite(hasMedal ? medals.at(row.RankNumber - 1) : rankNumberTopOtherSprite);
    backGroundImg->SetSprite(IsPlayer(racer) ? backGroundSelfSprite : backGroundOtherSprite);
    portrait->Show(racer.AvatarID, racer.BorderID, racer.RegionID);

    const int rankId = ConfigData::GetRankIdByScore(racer.RankScore);
    const auto rank = ConfigData::GetRankTypeConverterById(rankId);
    rankIconSO->SetupRankIcon(rankIconImg, rankId);
    rankTypeTxt->SetText(rank ? TUtilitis::GetRankName(rank) : std::string());
    // Names are shown as plain text, so that tags in a name do not format the label.
    playerNameTxt->SetText(EscapeRichText(racer.NickName.Str()));
    rankPointTxt->SetText(ToText(racer.RankScore, "N0"));
    SetupReward(row);
}

void PvPLeaderBoard_ClientItem::SetupReward(const PvPLeaderBoard_ClientItemDataLoaderData& row) {
    // A racer without points gets no reward, even when the place lies within a band.
    const auto reward = row.LeaderBoardData->RankScore > 0 ? RewardOf(row.RankNumber, row.Section) : nullptr;
    rewardItemBase->GetObject()->SetActive(static_cast<bool>(reward));
    if (reward) rewardItemBase->Init(reward);
}

Task<> PvPLeaderBoard_ClientItem::ShowPopupListButton() {
    // Holds on to the racer and the tap's position before the wait, since the row may be given
    // another racer and the pointer may move. After the wait only locals are used.
    const auto racer = _leaderBoardData;
    if (!racer || IsPlayer(*racer)) co_return;
    const auto tap = Input::PointerPosition();
    const ResponseCover cover;
    const auto status = co_await DataManagerStatic::GetFriendStatus(racer->AccountID);
    if (cover.IsGivenUp()) co_return;
    // The qualifier is needed because the method of the same name hides the free function.
    menu::ShowPopupListButton({.Id = racer->AccountID,
                               .IsBlock = status == FriendStatus::Block,
                               .IsShowBtnProfile = status != FriendStatus::Blocked,
                               .PlayerName = racer->NickName,
                               .PreviousLayer = "PvPLeaderBoard",
                               .clickPos = tap});
}

void PvPLeaderBoard_ClientItemDataLoader::LoadData(const std::any& data) {
    // The pointer form of any_cast gives null for an empty or different value instead of throwing.
    // The list must therefore pass exactly this Shared type, or the row stays hidden.
    const auto* const row = std::any_cast<Shared<PvPLeaderBoard_ClientItemDataLoaderData>>(&data);
    GetObject()->SetActive(row && *row && (*row)->LeaderBoardData);
    if (GetObject()->IsActiveSelf()) clientItem->SetupData(**row);
}

}  // namespace menu
