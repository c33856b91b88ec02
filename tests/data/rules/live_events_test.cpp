#include "data/rules/player/live_events.h"

#include "data/config/config_store.h"
#include "data/records/roots/car_config.h"
#include "engine/json/json_convert.h"
#include "tests/support/game/sample_design.h"

namespace data::Rules {
namespace {

using LiveEventsTest = test::GameTest;

TEST_F(LiveEventsTest, AreSeenFromTheirStartUntilTheirLastShowing) {
    const DateTime now(2026, 3, 14, 12);
    const auto event = New<EventData>({.Id = 1, .LifeTimeHour = 2});
    ConfigData::GetConfigData()->EventConfig = New<EventConfig>(
        {.CarEvent = {New<EventContent>({.Id = 7, .Events = {event, New<EventData>({.Id = 1})}, .Active = true}),
                      New<EventContent>({.Id = 8, .Events = {event}})}});

    const struct {
        EventDetail Granted;
        bool IsSeen;
    } rows[] = {
        {{.ID = 7, .SubID = 1, .TimeStart = now}, true},
        {{.ID = 7, .SubID = 1, .TimeStart = now.AddSeconds(1)}, false},
        {{.ID = 7, .SubID = 1, .TimeStart = now.AddHours(-2)}, true},
        {{.ID = 7, .SubID = 1, .TimeStart = now.AddHours(-2), .IsLastShow = true}, false},
        {{.ID = 7, .SubID = 1, .TimeStart = now.AddHours(-1.9), .IsLastShow = true}, true},
        {{.ID = 7, .SubID = 2, .TimeStart = now}, false},
        {{.ID = 8, .SubID = 1, .TimeStart = now}, false},
        {{.ID = 9, .SubID = 1, .TimeStart = now}, false},
    };
    for (const auto& [granted, isSeen] : rows) {
        SCOPED_TRACE(ToJson(granted));
        const auto joined = JoinEvents({.CarEvent = {New<EventDetail>(granted)}});
        EXPECT_EQ(joined.Any([&](const auto& each) { return IsLive(*each, now); }), isSeen);
    }
    EXPECT_EQ(event->TimeStart, DateTime()) << "The design is every account's";
}

}  // namespace
}  // namespace data::Rules
