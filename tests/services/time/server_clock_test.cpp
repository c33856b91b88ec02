/*
 * Checks that the server clock advances by the time that has passed, sleep included, and not by
 * the device's calendar.
 */
#include "services/time/server_clock.h"

#include "tests/support/engine_test.h"

namespace services {
namespace {

using ServerClock = test::EngineTest;

TEST_F(ServerClock, DoesNotRunAheadByTheTimeBeforeItsFirstUse) {
    RunSeconds(5);
    EXPECT_NEAR((RequestResponeHandler::UtcNow() - DateTime::UtcNow()).TotalSeconds(), 0, 0.1);
}

TEST_F(ServerClock, GoesOnFromTheServersTimeWhateverTheDeviceDoes) {
    DateTime::SetUtcClock([] { return DateTime(2023, 3, 15, 9); });
    RequestResponeHandler::SetServerTime(DateTime(2023, 3, 15, 12));
    DateTime::SetUtcClock([] { return DateTime(2030, 1, 1); });
    RunSeconds(10);

    EXPECT_NEAR((RequestResponeHandler::UtcNow() - DateTime(2023, 3, 15, 12)).TotalSeconds(), 10, 0.001);
    // The server was set three hours ahead of the device, 12:00 against 9:00, so 4:00 there is
    // 1:00 here; the jump to 2030 leaves that difference alone.
    EXPECT_EQ(RequestResponeHandler::GetClientTimeFromServerTime(DateTime(2023, 3, 16, 4)), DateTime(2023, 3, 16, 1));
}

TEST_F(ServerClock, GoesOnWhileTheDeviceSleeps) {
    const auto before = RequestResponeHandler::UtcNow();
    Engine::Sleep(TimeSpan::FromHours(8));
    RunSeconds(1);
    // Eight hours asleep and one second awake make 28801 seconds.
    EXPECT_NEAR((RequestResponeHandler::UtcNow() - before).TotalSeconds(), 8 * 3600 + 1, 0.1);
}

}  // namespace
}  // namespace services
