/*
 * Runs whole races against bots and checks what came of them. A component put into the race counts
 * what the bots do by their events and samples the cars in each frame, and its record tells
 * afterwards how long a car stalled, which actions the brains chose and how often bots rammed. The
 * race has to be entered before the component is created, because it subscribes to the cars that
 * are there at that moment.
 */
#include <cstdlib>
#include <map>
#include <set>

#include <gtest/gtest.h>

#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/session/game_play_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "tests/driver/race_run.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

constexpr int MapCount = 6;
constexpr int StagesOnAMap = 6;

/// What the cars did in one race.
struct FieldRecord {
    RaceReport Report;
    float LongestStall = 0;  ///< The most seconds that a racing car took to gain ten metres.
    std::set<std::string> Actions;
    int BoxesTaken = 0;  ///< By bots, as are the next.
    int ItemsFired = 0;
    int Rams = 0;
};

class FieldWatch : public Component {
public:
    FieldRecord Record;

private:
    struct Mark {
        // Any distance beats minus infinity, so the first frame of racing sets the mark to where
        // the car really is, with an age of zero.
        float Distance = -Math::Infinity;
        float Age = 0;
    };

    void WhenCreated() override {
        for (const auto& car : GamePlayManager::Instance()->Cars) {
            if (car->IsPlayerCar) continue;
            car->OnReceiveMisteryBox += Bind(this, [this] { ++Record.BoxesTaken; });
            car->OnUseAbility += Bind(this, [this] { ++Record.ItemsFired; });
            // A collision counts as a ram only if the bot's brain is attacking at that moment. The
            // comparison adds 1 or 0, and a car without a brain adds 0.
            car->OnImpactOtherCar += Bind(this, [this, car] {
                const auto brain = car->FindAttachment<UtilityCarAI>();
                Record.Rams += brain && brain->CurrentActionName() == "ATTACKING";
            });
        }
    }

    void EachFrame() override {
        constexpr float Gain = 10;
        const auto cars = GamePlayManager::Instance()->Cars;
        for (int index = 0; index < cars.Count(); ++index) {
            const auto& car = *cars[index];
            // Marks go by place in the list, so the order of the cars has to hold during a race.
            auto& mark = _marks[index];
            mark.Age += Time::Delta();
            // Waiting at the start or having finished is no stall, so the clock is reset until the
            // car races. A mark set at 100 metres is replaced only beyond 110.
            if (car.CurrentState != RacerState::Race)
                mark = {};
            else if (car.CurrentDistance() > mark.Distance + Gain)
                mark = {car.CurrentDistance()};
            Record.LongestStall = std::max(Record.LongestStall, mark.Age);

            const auto brain = car.FindAttachment<UtilityCarAI>();
            if (brain && !car.IsAutoDrive) Record.Actions.emplace(brain->CurrentActionName());
        }
    }

    std::map<int, Mark> _marks;
};

/// With a new account, and no error allowed.
FieldRecord RaceWithBots(const RaceOptions& stage, int seed) {
    Log::SetLevel(LogLevel::Silent);
    // Declared before the driver and so destroyed after it: the folder outlives the game that
    // writes there.
    const test::TemporaryFolder data;
    Driver game({.Game = {.DataFolder = data.Path()}, .Seed = static_cast<std::uint64_t>(seed)});
    EnterRace(game, stage.Map, stage.Level);
    const auto watch = SceneObject::Create("FieldWatch")->Add<FieldWatch>();
    watch->Record.Report = FinishRace(game, stage);

    auto record = watch->Record;
    game.Finish();
    return record;
}

TEST(BotJourney, EveryStageFinishesWithNoCarStuck) {
    // The short form drives each mode once, going round the maps.
    const bool isLong = std::getenv("TESSALOON_LONG_TESTS") != nullptr;
    for (int seed = 1; seed <= (isLong ? 5 : 1); ++seed) {
        for (int stage = 0; stage < MapCount * StagesOnAMap; ++stage) {
            const int map = stage / StagesOnAMap, level = stage % StagesOnAMap;
            // This leaves level 0 on map 0, level 1 on map 1 and so on, six races instead of the
            // 180 of the long form.
            if (!isLong && map != level % MapCount) continue;

            SCOPED_TRACE(fmt::format("--map {} --level {} --seed {}", map, level, seed));
            FieldRecord record;
            // With seed 1 the odd levels are played and the even ones watched. The next seed swaps
            // them.
            EXPECT_NO_THROW(record = RaceWithBots({.Map = map, .Level = level, .Play = (seed + level) % 2 == 0}, seed));
            EXPECT_TRUE(record.Report.Finished);
            EXPECT_LT(record.LongestStall, 10);
        }
    }
}

TEST(BotJourney, BotsSwerveAvoidFetchFireAndRam) {
    const auto record = RaceWithBots({.Map = 0, .Level = 0, .Play = true}, 1);
    for (const char* action : {"FORWARD", "RECKLESS DRIVE", "AVOID OBSTACLE", "PICK ITEM", "ATTACKING"}) {
        EXPECT_TRUE(record.Actions.contains(action)) << action;
    }
    EXPECT_GT(record.BoxesTaken, 5);
    EXPECT_GT(record.ItemsFired, 5);
    EXPECT_GT(record.Rams, 0);
}

TEST(BotJourney, PlayingWinsTheFirstStageAndWatchingDoesNotWinTheDuel) {
    // Items make any one race a matter of luck.
    const auto winsOfFive = [](const RaceOptions& stage) {
        int wins = 0;
        for (int seed = 1; seed <= 5; ++seed) wins += RaceWithBots(stage, seed).Report.Place == 1;
        return wins;
    };
    EXPECT_GE(winsOfFive({.Level = 0, .Play = true}), 3);
    EXPECT_LE(winsOfFive({.Level = 1}), 1);
}

}  // namespace
}  // namespace driver
