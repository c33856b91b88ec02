/*
 * Checks the residents that MoveIn writes into an empty database: each must be a complete account
 * that the game's own rules accept, and the whole crowd must be the same in every database. The
 * tests work on the database alone, without a server.
 */
#include "standin/residents.h"

#include <set>

#include <gmock/gmock.h>

#include "data/config/rank_queries.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/cars/car_stats.h"
#include "tests/support/game/sample_design.h"
#include "tests/support/temporary_folder.h"

namespace standin {
namespace {

using ResidentsTest = test::GameTest;

TEST_F(ResidentsTest, FillEveryRankWithPlayersWhoseCarsMayRace) {
    const test::TemporaryFolder folder;
    // Declared after its folder, the database is destroyed before it.
    Database database(folder.Path() / "server.sqlite");
    Residents::MoveIn(database);

    std::set<std::string> names;
    std::set<int> ranks;
    for (int number = 0; number < Residents::Count; ++number) {
        const std::string id = Residents::IdOf(number).Str();
        SCOPED_TRACE(id);
        const auto account = database.Load(id);
        ASSERT_TRUE(account);
        EXPECT_TRUE(database.DevicesOf(id).empty());

        const auto& player = *account->Player;
        names.insert(player.NickName.Str());
        ranks.insert(player.PlayerRank->CurrentRankType);
        // Rank and score are stored side by side, so they have to agree.
        EXPECT_EQ(ConfigData::GetRankIdByScore(player.PlayerRank->CurrentRankScore),
                  player.PlayerRank->CurrentRankType);
        EXPECT_TRUE(Rules::FindEquippedCar(player));
        for (const auto& car : player.CarDatas) {
            // Accessories belong to a car through its InstanceID. The payload is checked for every
            // car a resident owns, not just the equipped one.
            const auto worn =
                player.AccessoryDatas.Where([&](const auto& each) { return each->carDataEquipId == car->InstanceID; });
            EXPECT_FALSE(TUtilitis::CheckOverPayload(car, worn));
        }
    }
    // A set drops duplicates, so the sizes match only if no name occurs twice and no rank is left
    // out.
    EXPECT_EQ(names.size(), std::size_t(Residents::Count));
    EXPECT_EQ(ranks.size(), std::size_t(ConfigData::GetRankTypeConverters().Count()));
}

TEST_F(ResidentsTest, AreTheSameEverywhereAndMoveInOnce) {
    const test::TemporaryFolder first, second;
    Database here(first.Path() / "server.sqlite"), there(second.Path() / "server.sqlite");
    Residents::MoveIn(here);
    Residents::MoveIn(there);

    const std::string id = Residents::IdOf(7).Str();
    const auto account = here.Load(id);
    EXPECT_TRUE(account->Player->CarDatas.Select(&CarData::InstanceID) ==
                there.Load(id)->Player->CarDatas.Select(&CarData::InstanceID));

    account->Player->NickName = "Renamed";
    here.Save(account);
    // A second MoveIn must leave existing accounts alone, or the new name would be overwritten.
    Residents::MoveIn(here);
    EXPECT_EQ(here.Load(id)->Player->NickName, "Renamed");
}

}  // namespace
}  // namespace standin
