#include "spare/menu/pvp/season/leaderboard_layer.h"

#include "common/loading/loading_helper.h"
#include "data/config/progression_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/progression_enums.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/tasks/wait.h"
#include "net/offline/cached_records.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(TimeEndSeason, FIELD(_timeEndSeasonTxt));
DESCRIBE(LeaderBoard_PlayerInfomation, FIELD(_portrait), FIELD(_playerNameText), FIELD(_playerEXPImage),
         FIELD(_playerLevelText));
DESCRIBE(LeaderboardCellData, FIELD(_rankNumberText), FIELD(_portrait), FIELD(_playerNameText),
         FIELD(_playerRankTitleText), FIELD(_playerRankValueText), FIELD(_rankIcon), FIELD(_bgImage),
         FIELD(_bgRankNumberImage), FIELD(_listColorBG), FIELD(_coloBgPlayer), FIELD(_coloRankNumberPlayer),
         METHOD(Ask));
DESCRIBE(LeaderboardScroll, FIELD(_playerRankRect), METHOD(OnScrollRectValueChange));
DESCRIBE(LeaderboardLayer, FIELD(_leaderBoardRank), FIELD(_milestoneRank), FIELD(_seasonNumber), FIELD(_timeEndSeason),
         FIELD(_playerRankInfo), FIELD(_toggleEffectorGroup), METHOD(OnRankTypeValueChange));
DESCRIBE(LeaderBoardItemDetailLayer, FIELD(_playerNameText), METHOD(OnCloseButtonClick));

void TimeEndSeason::SetCountDownEndSeason(DateTime end) {
    StopRoutines();
    StartRoutine(CountDown(end));
}

Routine TimeEndSeason::CountDown(DateTime end) {
    while (DateTime::UtcNow() < end) {
        const auto left = end - DateTime::UtcNow();
        _timeEndSeasonTxt->SetText(
            fmt::format("{:02}D {:02}h: {:02}m: {:02}s", left.Days(), left.Hours(), left.Minutes(), left.Seconds()));
        co_await WaitSeconds(1);
    }
}

void LeaderBoard_PlayerInfomation::WhenCreated() {
    const auto& player = *DataManagerStatic::PlayerData();
    _portrait->Show(player.AvatarId, player.BorderId, player.RegionID);
    _playerNameText->SetText(EscapeRichText(player.NickName.Str()));
    _playerLevelText->SetText(std::to_string(player.Level));
    _playerEXPImage->SetFillAmount(static_cast<float>(player.Exp) /
                                   static_cast<float>(ConfigData::GetLevelUpExpOfLevel(player.Level)));
}

void LeaderboardCellData::InitCell(LeaderBoardItemData data) {
    _leaderBoardItemData = data;
    _rankNumberText->SetText(fmt::format("{}.", data.RankNumber));
    _portrait->Show(data.AvatarID, data.BorderID, data.RegionID);
    _playerNameText->SetText(EscapeRichText(data.Name.Str()));
    _playerRankTitleText->SetText(EnumName(static_cast<RankType>(data.RankType)));
    _playerRankValueText->SetText(std::to_string(data.RankScore));
    LoadingHelper::LoadSpriteAsync(_rankIcon, fmt::format("Sprite/RankType/RankType_{}", data.RankType));

    const auto usual = _listColorBG.at(data.RankNumber % 2);
    _bgImage->SetColor(data.IsPlayer ? _coloBgPlayer : usual);
    _bgRankNumberImage->SetColor(data.IsPlayer ? _coloRankNumberPlayer : usual);
}

void LeaderboardScroll::WhenEnabled() {
    cellDatas.Clear();
    const auto kept = LocalDatabaseManager::GetOldGetLeaderBoardDataResponse();
    for (const auto& row : kept ? kept->WorldLeaderBoardItems : nullptr) {
        cellDatas.Add({.AccountID = row->AccountID,
                       .RankNumber = cellDatas.Count() + 1,
                       .RankScore = row->EloScore,
                       .IsPlayer = row->AccountID == DataManagerStatic::AccountID(),
                       .Name = row->NickName,
                       .RankType = row->RankType,
                       .AvatarID = row->AvatarID,
                       .BorderID = row->BorderID,
                       .RegionID = row->RegionID});
        if (cellDatas.Last().IsPlayer) _playerRankRect->LoadData(cellDatas.Last());
    }
    TorvicScrollDatas::WhenEnabled();
}

void LeaderboardScroll::OnScrollRectValueChange() {
    _playerRankRect->GetObject()->SetActive(cellDatas.Any([](const auto& row) { return row.IsPlayer; }));
}

void LeaderboardLayer::SetBoards(List<Shared<LeaderBoardItem>> region, List<Shared<LeaderBoardItem>> world,
                                 const SeasonData& season, MilestoneRankData milestones) {
    _listRegionLeaderBoardData = std::move(region);
    _listWorldLeaderBoardData = std::move(world);
    _seasonNumber->SetText(std::to_string(season.SeasonNumber));
    _timeEndSeason->SetCountDownEndSeason(DateTime::UtcNow() + season.TimeToEndSeason);
    _milestoneRank->LoadMilestoneRank(std::move(milestones));
    OnRankTypeValueChange(true);
}

void LeaderboardLayer::OnRankTypeValueChange(bool isWorldRank) {
    const auto rows = isWorldRank ? _listWorldLeaderBoardData : _listRegionLeaderBoardData;
    const auto player = DataManagerStatic::PlayerData();
    const auto entry = [&](int place, int score, int carId) {
        return LeaderBoardItemData{.AccountID = player->AccountId,
                                   .RankNumber = place,
                                   .RankScore = score,
                                   .IsPlayer = true,
                                   .Name = player->NickName,
                                   .CarID = carId,
                                   .AvatarID = player->AvatarId,
                                   .BorderID = player->BorderId,
                                   .RegionID = player->RegionID};
    };
    auto entries = List<LeaderBoardItemData>::New();
    for (int index = 0; index < rows.Count(); ++index) {
        const auto row = rows[index];
        if (row->AccountID == player->AccountId) entries.Add(entry(index + 1, row->EloScore, row->CarID));
    }
    if (entries.IsEmpty()) entries.Add(entry(0, 0, player->CarDatas.IsEmpty() ? 0 : player->CarDatas.First()->Id));
    _playerRankInfo->LoadPlayerRankData(entries);
    _leaderBoardRank->InitLeaderBoardItem(rows, player);
}

void LeaderBoardItemDetailLayer::SetupData(const LeaderBoardItemData& data) {
    _playerNameText->SetText(EscapeRichText(data.Name.Str()));
}

void LeaderBoardItemDetailLayer::OnCloseButtonClick() {
    CloseTopLayer();
}

}  // namespace menu
