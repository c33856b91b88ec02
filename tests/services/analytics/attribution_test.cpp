/*
 * Checks the analytics lines written for install attribution at launch and for timed scene loads.
 */
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "services/analytics/performance_tracking.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/root_test.h"

namespace test {
namespace {

using namespace services;
using AttributionTest = RootTest;

TEST_F(AttributionTest, AFirstLaunchNamesOnlyTheFirstMediaSource) {
    // The restart below picks this file up, so it has to be written first.
    Files::Write(Platform::PersistentFolder() / "conversion_data.json",
                 std::string(R"({"media_source": "poster", "is_first_launch": true, "is_retargeting": true})"));
    RestartGame();

    ASSERT_EQ(AnalyticsLines("first_media_source", "property").size(), 1U);
    // Both flags are true in the file; the first launch takes precedence over retargeting.
    EXPECT_TRUE(AnalyticsLines("retarget_media_source", "property").empty());
    EXPECT_EQ(AnalyticsLines("af_conversion_data").size(), 1U);
}

TEST_F(AttributionTest, ALoadIsTimedOnceUnderItsScene) {
    GamePerformanceManager performance;
    const auto load = performance.StartRecordingLoadingEvent(0);
    performance.StopRecordingLoadingEvent(load);
    // Stopping the same recording again must not write a second line.
    performance.StopRecordingLoadingEvent(load);

    const auto lines = AnalyticsLines("load", "performance");
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_EQ(lines[0]["scene"].AsInteger(), 1);
}

}  // namespace
}  // namespace test
