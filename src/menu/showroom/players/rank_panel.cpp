#include "menu/showroom/players/rank_panel.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "engine/text/format.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_RankCell, FIELD(_rankIndex), FIELD(_rankColor), FIELD(_colorSprites), FIELD(_point),
         FIELD(_backgroundImage), FIELD(_otherSprite), FIELD(_playerSprite));
DESCRIBE(ShowRoom_RankPanel, FIELD(_players), FIELD(_scrollView), FIELD(RankTabs), FIELD(topItem), FIELD(bottomItem),
         METHOD(ShowWorld), METHOD(ShowRegion), METHOD(ShowFriends));

void ShowRoom_RankCell::SetData(const ShowRoomInfoData& showroomInfo) {
    SetInfor(showroomInfo);
    const int place = std::max(showroomInfo.Rank, 0);
    const int others = static_cast<int>(_colorSprites.size()) - 1;
    _rankIndex->SetText(ToText(place + 1, "00"));
    _rankColor->SetSprite(_colorSprites.at(std::min(place, others)));
    _point->SetText(std::to_string(showroomInfo.ShowRoomPoint));
    _backgroundImage->SetSprite(UserAccountID == DataManagerStatic::AccountID() ? _playerSprite : _otherSprite);
}

void ShowRoom_RankPanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    _scrollView->OnValueChanged += Bind(this, [this] { UpdatePlayerCell(); });
}

Task<> ShowRoom_RankPanel::Reload() {
    const ResponseCover cover;
    const auto ranks = co_await DataManagerStatic::GetShowRoomRanks();
    if (!ranks || !IsAlive()) co_return;
    showRoomRanks = ranks;
    for (const auto& tab : RankTabs) tab->SetActiveWithoutNotify(tab == RankTabs.front());
    ShowWorld(true);
}

void ShowRoom_RankPanel::ShowWorld(bool isOn) {
    if (isOn && showRoomRanks) ActiveTab(showRoomRanks->ShowRoomWorldRanks, showRoomRanks->PlayerWorldRank);
}

void ShowRoom_RankPanel::ShowRegion(bool isOn) {
    if (isOn && showRoomRanks) ActiveTab(showRoomRanks->ShowRoomRegionRanks, showRoomRanks->PlayerRegionRank);
}

void ShowRoom_RankPanel::ShowFriends(bool isOn) {
    if (isOn && showRoomRanks) ActiveTab(showRoomRanks->ShowRoomFriendRanks, showRoomRanks->PlayerFriendRank);
}

void ShowRoom_RankPanel::ActiveTab(const List<Shared<ShowRoomInfoData>>& ranks, const Shared<ShowRoomInfoData>& own) {
    _ownRow = ranks.FindIndex([](const auto& row) { return row->AccountID == DataManagerStatic::AccountID(); });
    if (own) {
        for (const auto& copy : {topItem, bottomItem}) {
            copy->SetData(*own);
            copy->SetActiveStatus(true);
        }
    }
    _players->Show<ShowRoom_RankCell>(ranks, [](ShowRoom_RankCell& cell, const auto& row) { cell.SetData(*row); });
    _players->LoadCheckOnlineAccountData(ranks.Select(&ShowRoomInfoData::AccountID));
    _scrollView->SetNormalizedPosition({0, 1});
    UpdatePlayerCell();
}

void ShowRoom_RankPanel::UpdatePlayerCell() {
    const auto& rows = _players->Rows();
    const auto row = _ownRow < 0 ? nullptr : rows.CellOf(_ownRow);
    bool isAbove = false, isBelow = _ownRow < 0;
    if (row) {
        const float height = row->GetTransform()->Position().y;
        isAbove = height > topItem->GetTransform()->Position().y;
        isBelow = height < bottomItem->GetTransform()->Position().y;
    } else if (_ownRow >= 0) {
        int first = 0;
        while (first < rows.Count() && !rows.CellOf(first)) ++first;
        (_ownRow < first ? isAbove : isBelow) = true;
    }
    topItem->GetObject()->SetActive(isAbove);
    bottomItem->GetObject()->SetActive(isBelow);
}

}  // namespace menu
