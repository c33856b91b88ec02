// Ranked play without a race.

#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "engine/scene/scene.h"
#include "net/store/player.h"
#include "services/events/screen_events.h"
#include "spare/menu/pvp/season/leaderboard_layer.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

// The word is read as a numeric rank id, which the configuration turns into the rank that the
// layer shows.
void CelebrateRank(Driver&, Words& words) {
    EventManager::OpenUpRankLayer(ConfigData::GetRankTypeConverterById(static_cast<int>(words.Number())), {});
}

/// The player has two cars among them.
List<Shared<LeaderBoardItem>> Racers(int playersPlace) {
    // Builds fourteen rows. The player takes the given place and also the fourteenth, so asking
    // for place 14 gives only one row of theirs.
    auto rows = List<Shared<LeaderBoardItem>>::New();
    const auto& player = *DataManagerStatic::PlayerData();
    // Scores fall by 400 a place, from 8600 at the first to 3400 at the fourteenth, so the rows
    // are already in order. Car ids go round 201, 301 and 101.
    for (int place = 1; place <= 14; ++place) {
        const bool isPlayer = place == playersPlace || place == 14;
        rows.Add(New<LeaderBoardItem>({.AccountID = isPlayer ? player.AccountId : String("other"),
                                       .NickName = isPlayer ? player.NickName : String(fmt::format("Racer {}", place)),
                                       .AvatarID = 1 + place % 4,
                                       .CarID = 101 + 100 * (place % 3),
                                       .EloScore = 9000 - 400 * place,
                                       .RankType = 1 + place % 14}));
    }
    return rows;
}

/// The player rises from the ninth place.
void FillSeason(Driver&, Words& words) {
    const int place = static_cast<int>(words.Number());
    // The layer is looked up in the scene that is already open, so the gallery scene has to be
    // loaded before this command.
    const auto screen = Scenes::Find<menu::LeaderboardLayer>();
    screen->InitLayer();
    // Both boards first get the old standing, with the player ninth, so that the rise has a place
    // to start from.
    screen->SetBoards(Racers(9), Racers(9), {.SeasonNumber = 7, .TimeToEndSeason = TimeSpan::FromDays(3)},
                      {.CurrentRankScore = 250, .CurrentRankType = 2});
    const auto board = screen->FindInChildren<menu::LeaderBoardRank>();
    // The 9 is the old place and must match the one in the boards above. The new rows have to be
    // in before the animation plays.
    board->HandleNewRank(Racers(place), DataManagerStatic::PlayerData(), 9);
    board->PlayAnimationUpRank();
}

const CommandSet rankedCommands{
    {"promote", "RANK", "celebrate that rank, as after a race", CelebrateRank},
    {"fill-season", "PLACE", "in gallery/season: a leaderboard on which the player rises to that place", FillSeason},
};

}  // namespace
}  // namespace driver
