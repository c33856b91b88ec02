/*
 * Checks which cars ChooseEnemies picks as opponents for a stage. The helper selects the stage,
 * sets the id of the equipped car, runs the choice and tallies the race entries by the tier and
 * type of their car. The tests compare the whole tally, so a surplus bot fails them as surely as a
 * missing one.
 */
#include "menu/campaign/enemy_choice.h"

#include <map>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/race_tuning_queries.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/race_level.h"
#include "net/offline/local_account.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/user/user_data.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

class EnemyChoice : public test::RootTest {
protected:
    using Counts = std::map<std::pair<int, CarType>, int>;

    void SetUp() override {
        test::RootTest::SetUp();
        DataManagerStatic::SetPlayerData(LocalDatabaseManager::LoadUserData());
    }

    /// The bots' ids, by the tier and type of their car.
    static Counts ChooseFor(int map, int level, int car) {
        // Both inputs travel through static user data and must be set before ChooseEnemies, which
        // takes no arguments.
        UserData::SelectStage({map, level});
        DataManagerStatic::CarDataEquip()->Id = car;
        ChooseEnemies();

        Counts counts;
        for (const auto& entry : UserData::RaceData()->Enemies) {
            EXPECT_EQ(entry->Amount, 1);
            const auto enemy = ConfigData::GetCarEnemyInfoById(entry->Id);
            // A preset is named after its car, so "Sport_Kestrel_Preset_01" is cut to
            // "Sport_Kestrel" for the lookup. A name without the suffix stays whole, because find
            // then gives npos.
            const auto model = enemy->Model.Str().substr(0, enemy->Model.Str().find("_Preset_"));
            const auto bot = ConfigData::GetCarByModel(model);
            ++counts[{bot->TierId, bot->Type}];
        }
        return counts;
    }
};

TEST_F(EnemyChoice, FromTheSecondMapOnBotsDriveThePlayersTier) {
    const auto ofTier = [](int tier) {
        return Counts{{{tier, CarType::Pickup}, 2}, {{tier, CarType::Sport}, 2}, {{tier, CarType::HyperCar}, 1}};
    };
    EXPECT_EQ(ChooseFor(0, 0, 103), ofTier(1)) << "the first map's own";
    EXPECT_EQ(ChooseFor(1, 0, 103), ofTier(3));
    EXPECT_EQ(ChooseFor(1, 0, 101), ofTier(1));
    EXPECT_EQ(ChooseFor(1, 5, 102), (Counts{{{2, CarType::Pickup}, 1}})) << "a duel has one";
}

TEST_F(EnemyChoice, PresetsStandInForATypeThatHasNoBots) {
    auto& bots = ConfigData::GetPveConfig()->CarEnemyInfos;
    bots = bots.Where([](const auto& bot) { return bot->Model == "Sport_Kestrel"; });
    EXPECT_EQ(ChooseFor(1, 0, 101), (Counts{{{1, CarType::Sport}, 2}})) << "too few, without any preset";

    ConfigData::GetPveConfig()->CarEnemyInfos.First()->Model = "Sport_Kestrel_Preset_01";
    // The list starts out with five null entries, and ChooseFor dereferences what it finds there,
    // so the choice has to put real enemies in their place.
    UserData::RaceData()->Enemies = List<Shared<CarEnemy>>(std::vector<Shared<CarEnemy>>(5));
    EXPECT_EQ(ChooseFor(1, 0, 101), (Counts{{{1, CarType::Sport}, 5}}));
}

}  // namespace
}  // namespace menu
