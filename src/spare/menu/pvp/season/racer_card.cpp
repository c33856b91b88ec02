#include "spare/menu/pvp/season/racer_card.h"

#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/platform/input.h"
#include "engine/text/format.h"
#include "menu/chat/open.h"
#include "menu/shared/players/list_button_data.h"
#include "net/store/social/friends.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(PlayerRankInfo, FIELD(_rankNumberText), FIELD(_portrait), FIELD(_playerNameText), FIELD(_currentCarSelectText),
         FIELD(_playerRankValueText), FIELD(_carIcon), FIELD(_rankFrame), FIELD(_listSpriteRankFrame),
         METHOD(OnLoadNextCar));

void PlayerRankInfo::LoadData(const LeaderBoardItemData& data) {
    const bool hasFrame = data.RankNumber >= 1 && data.RankNumber <= std::ssize(_listSpriteRankFrame);
    _rankNumberText->SetText(data.RankNumber < 1 ? "..." : fmt::format("{:02}", data.RankNumber));
    _rankFrame->SetEnabled(hasFrame);
    if (hasFrame) _rankFrame->SetSprite(_listSpriteRankFrame.at(data.RankNumber - 1));
    _portrait->Show(data.AvatarID, data.BorderID, data.RegionID);
    _playerNameText->SetText(EscapeRichText(data.Name.Str()));
    _playerRankValueText->SetText(ToText(data.RankScore, "N0"));

    const auto car = ConfigData::GetCarById(data.CarID);
    _currentCarSelectText->SetText(car ? car->Name.Str() : std::string());
    _carIcon->SetEnabled(static_cast<bool>(car));
    if (car) QuorUtils::SetCarSpriteFromCar(_carIcon, car);
}

void PlayerRankInfo::LoadPlayerRankData(const List<LeaderBoardItemData>& entries) {
    leaderBoardItemDatas = entries;
    if (!entries.HasIndex(currentIndex)) currentIndex = 0;
    if (!entries.IsEmpty()) LoadData(entries[currentIndex]);
}

void PlayerRankInfo::OnLoadNextCar() {
    if (leaderBoardItemDatas.IsEmpty()) return;
    currentIndex = (currentIndex + 1) % leaderBoardItemDatas.Count();
    LoadData(leaderBoardItemDatas[currentIndex]);
}

Task<> ShowLeaderBoardItemDetail(LeaderBoardItemData data) {
    const auto tap = Input::PointerPosition();
    const auto status = co_await DataManagerStatic::GetFriendStatus(data.AccountID);
    ShowPopupListButton({.Id = data.AccountID,
                         .IsBlock = status == FriendStatus::Block,
                         .IsShowBtnProfile = status != FriendStatus::Blocked,
                         .PlayerName = data.Name,
                         .clickPos = tap});
}

}  // namespace menu
