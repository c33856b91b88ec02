#include <gtest/gtest.h>

#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"
#include "data/rules/showroom/visits.h"
#include "tests/support/game/sample_design.h"

namespace data {
namespace {

using ShowRoomRules = test::GameTest;

TEST_F(ShowRoomRules, OnlyCarsGetTheLevelsBonusAndEachPartIsCutToWholeCoins) {
    const ShowRoomlevel hour{.MaxShowOffTime = 60, .IncomeBonusPercent = 10};
    EXPECT_EQ(Rules::ShowRoomCoinPerPeriod(120, hour), 132);
    EXPECT_EQ(Rules::ShowRoomGoldPerPeriod(120, hour), 120);
    EXPECT_EQ(Rules::ShowRoomCoinPerPeriod(25, {.MaxShowOffTime = 90, .IncomeBonusPercent = 10}), 37 + 3);
}

TEST_F(ShowRoomRules, OnlyWhatWaitedWhileTheShowroomRoseIsPaidByTheLevelBefore) {
    const ShowRoomData showRoom{.Level = 2};
    ShowRoomSlot slot{.State = ShowRoomSlotState::Claimable, .LevelsSinceEarned = 1};
    EXPECT_EQ(Rules::ShowRoomLevelOfIncome(showRoom, slot), 1);
    Rules::BeginShowRoomPeriod(slot, DateTime(2026, 3, 5, 12, 0, 0));
    EXPECT_EQ(Rules::ShowRoomLevelOfIncome(showRoom, slot), 2);
}

TEST_F(ShowRoomRules, ASlotBelongsToTheFirstLevelThatHasIt) {
    for (const auto& [slot, level] : {std::pair(0, 0), {2, 0}, {3, 1}, {6, 2}, {17, 5}, {18, -1}, {-1, -1}})
        EXPECT_EQ(Rules::LevelOfShowRoomSlot(slot), level) << slot;
}

TEST_F(ShowRoomRules, VisitorsCollectOnceAnHourAndOncePerShowroomAndDay) {
    using enum Rules::VisitorsTurn::Limit;
    const DateTime noon(2026, 3, 5, 12, 0, 0);
    const auto at = [&](const char* owner, double hours) {
        return New<ReceiveIncomeTime>({owner, Rules::ToUnixMilliseconds(noon.AddHours(hours))});
    };
    const struct {
        List<Shared<ReceiveIncomeTime>> Times;
        Rules::VisitorsTurn::Limit Reached;
        int MinutesToWait = 0;
    } cases[] = {
        {{}, None},
        {{at("ann", -12.1)}, None},  // Yesterday.
        {{at("ben", -1.1)}, None},
        {{at("ben", -1.0 / 3)}, Pause, 40},
        {{at("ann", -6)}, ShowRoom},
        {{at("ben", -8), at("cy", -6), at("dee", -4)}, Day},
    };
    for (const auto& [times, reached, minutes] : cases) {
        const auto turn = Rules::CheckVisitorsTurn(times, "ann", 3, noon);
        EXPECT_EQ(turn.Reached, reached) << times.Count();
        EXPECT_EQ(turn.MinutesToWait, minutes);
    }
}

}  // namespace
}  // namespace data
