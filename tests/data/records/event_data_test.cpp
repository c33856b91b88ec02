#include "data/records/event/event_data.h"

#include <gtest/gtest.h>

#include "data/records/event/event_config.h"
#include "data/records/values/list_elements.h"

namespace data {
namespace {

Shared<DictionaryIntWrapper> Plays(Dictionary<int, int> countByMap) {
    return New<DictionaryIntWrapper>({std::move(countByMap)});
}

TEST(EventData, RankedPlaysAddUpAgainstTheFirstValue) {
    const EventData event{.RankMapPlays = {Plays({}), Plays({{3, 5}}), Plays({{4, 2}})}};
    EXPECT_TRUE(event.PassRankMapPlay({{3, 1}, {4, 4}}));
    EXPECT_FALSE(event.PassRankMapPlay({{3, 1}, {4, 3}, {9, 9}}));
    EXPECT_FALSE(event.PassRankMapPlay(nullptr));
    EXPECT_TRUE(event.PassMapDefeat(nullptr));
    EXPECT_FALSE(EventData{.MapDefeats = {Plays({})}}.PassMapDefeat({{1, 1}}));
}

TEST(EventData, BossPlaysNeedEveryMapOfOneEntry) {
    const EventData event{.BossMapPlays = {Plays({}), Plays({{1, 2}, {2, 2}}), Plays({{5, 1}})}};
    EXPECT_TRUE(event.PassBossMapPlay({{5, 1}}));
    EXPECT_TRUE(event.PassBossMapPlay({{1, 2}, {2, 3}}));
    EXPECT_FALSE(event.PassBossMapPlay({{1, 9}, {2, 1}}));
}

TEST(EventData, TheWeeklyWindowHoldsItsStartButNotItsEnd) {
    const EventData event{.DayOfWeeks = {{1, {10, 0, 0}}, {3, {18, 0, 0}}}};
    // 1 January 2024 was a Monday.
    const std::pair<DateTime, bool> cases[] = {{{2024, 1, 1, 9, 59, 59}, false},
                                               {{2024, 1, 1, 10}, true},
                                               {{2024, 1, 2}, true},
                                               {{2024, 1, 3, 18}, false},
                                               {{2024, 1, 7, 12}, false}};
    for (const auto& [now, passes] : cases) {
        DateTime::SetUtcClock([now] { return now; });
        EXPECT_EQ(event.PassDayOfWeek(), passes) << now.Day();
    }
    DateTime::SetUtcClock({});
}

TEST(EventConfig, FindsOnlySecondSpecialEvents) {
    const auto event = New<EventData>({.Id = 2});
    const EventConfig config{.SpecialEvent2 = {New<EventContent>({.Id = 1, .Events = {event}})}};
    EXPECT_EQ(config.GetEventData(1, 1, 2), event);
    EXPECT_EQ(config.GetEventData(2, 1, 2)->Id, -10);
    EXPECT_EQ(config.GetEventData(1, 9, 2)->Id, -10);
}

}  // namespace
}  // namespace data
