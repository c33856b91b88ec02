#include "menu/pvp/leaderboard/leader_board_list.h"

#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "net/store/progress/rank.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(PvPLeaderBoard_DataController, FIELD(dynamicScrollViewData), FIELD(leaderBoardElement), FIELD(playerItems),
         FIELD(nobody), FIELD(OnInitDataDone));
DESCRIBE(PvPLeaderBoard_PlayerItemStick, FIELD(topItem), FIELD(bottomItem), FIELD(scrollRect), FIELD(dataController),
         FIELD(checkPoint));

Task<Shared<GetPVPLeaderBoardResponse>> PvPLeaderBoard_DataController::GetPVPLeaderBoardTask(bool isReload) {
    return DataManagerStatic::GetPVPLeaderBoard(
        New<GetPVPLeaderBoardRequest>(
            {.RegionID = DataManagerStatic::PlayerRegionId(), .Amount = MaxPVPLeaderBoardItemCount}),
        isReload);
}

Task<bool> PvPLeaderBoard_DataController::SetupData(PVPLeaderBoardSection section) {
    const ResponseCover cover;
    const auto reply = co_await GetPVPLeaderBoardTask(false);
    if (!reply) {
        Log::Error("GetPVPLeaderBoardResponse is fail");
        co_return false;
    }
    if (!IsAlive()) co_return false;
    _section = section;
    _reply = reply;
    InitLayout();
    co_return true;
}

Task<> PvPLeaderBoard_DataController::Reload() {
    const auto reply = co_await GetPVPLeaderBoardTask(true);
    if (!reply || !IsAlive() || !_reply) co_return;
    _reply = reply;
    InitLayout();
}

/// The rows were made for the list's width.
void PvPLeaderBoard_DataController::LateInFrame() {
    if (_reply && dynamicScrollViewData->ViewportWidth() != _filledWidth) InitLayout();
}

void PvPLeaderBoard_DataController::InitLayout() {
    _filledWidth = dynamicScrollViewData->ViewportWidth();
    const bool isWorld = _section == PVPLeaderBoardSection::World;
    const auto racers = isWorld ? _reply->WorldLeaderBoardItems : _reply->CountryLeaderBoardItems;
    const int playerRank = isWorld ? _reply->PlayerWorldRank : _reply->PlayerCountryRank;

    _playerItemPlaceHolder = nullptr;
    List<DynamicScrollViewData::PlaceHolder> places;
    for (int index = 0; index < racers.Count(); ++index) {
        const auto racer = racers[index];
        const int number = index + 1;
        if (number > playerRank && racer->RankScore < 1) continue;

        const auto row =
            New<PvPLeaderBoard_ClientItemDataLoaderData>({IsPlayer(*racer) ? playerRank : number, racer, _section});
        places.Add(New<DynamicScrollViewPlaceHolder>(leaderBoardElement, row));
        if (!IsPlayer(*racer)) continue;
        _playerItemPlaceHolder = places.Last();
        ShowPlayer(*row);
    }
    if (!_playerItemPlaceHolder) {
        const auto& player = *DataManagerStatic::PlayerData();
        ShowPlayer({playerRank,
                    New<PVPLeaderBoardData>({.AccountID = player.AccountId,
                                             .NickName = player.NickName,
                                             .AvatarID = player.AvatarId,
                                             .BorderID = player.BorderId,
                                             .RegionID = player.RegionID,
                                             .RankScore = DataManagerStatic::PlayerRankScore()}),
                    _section});
    }

    dynamicScrollViewData->ClearData();
    dynamicScrollViewData->AddRangeElements(places);
    dynamicScrollViewData->JumpToTop();
    nobody->SetActive(places.IsEmpty());
    OnInitDataDone.Raise();
}

void PvPLeaderBoard_DataController::ShowPlayer(const PvPLeaderBoard_ClientItemDataLoaderData& row) {
    for (const auto& copy : playerItems) copy->SetupData(row);
}

void PvPLeaderBoard_PlayerItemStick::WhenCreated() {
    dataController->OnInitDataDone += Bind(this, &PvPLeaderBoard_PlayerItemStick::UpdateOnceLaidOut);
    scrollRect->OnValueChanged += Bind(this, [this] { UpdateData(); });
}

Task<> PvPLeaderBoard_PlayerItemStick::UpdateOnceLaidOut() {
    co_await NextFrame(DestructionToken());
    UpdateData();
}

void PvPLeaderBoard_PlayerItemStick::UpdateData() {
    const auto place = dataController->PlayerItemPlaceHolder();
    const float y = place ? checkPoint->TransformPoint(Vector3(place->Position, 0)).y : 0;
    bottomItem->GetObject()->SetActive(!place || y < bottomItem->Position().y);
    topItem->GetObject()->SetActive(place && y > topItem->Position().y);
}

}  // namespace menu
