/*
 * Checks over loopback sockets that callers get their turns fairly and that a download survives a
 * long pause on the receiving side. The first test queues raw requests and then answers them one
 * at a time with AnswerNext, noting whose token each one carries. The second fetches a large
 * bundle through a sink that falls asleep.
 */
#include "standin/http_front.h"

#include <thread>

#include <fmt/core.h>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/net/http.h"
#include "engine/platform/files.h"
#include "tests/support/engine_test.h"

namespace standin {
namespace {

// True sends the crowd from many accounts at one address, false from a single account.
class Crowding : public testing::TestWithParam<bool> {};

TEST_P(Crowding, PlayersTakeTurnsHoweverManyCallsOneOfThemSends) {
    const bool hasManyAccounts = GetParam();
    HttpFront front("127.0.0.1", 0, "");
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(front.Port()))};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    std::vector<int> sockets;
    // Binds the socket to a chosen loopback address before it connects, so one machine can appear
    // as several.
    const auto call = [&](std::string_view token, std::uint32_t from) {
        const auto request = fmt::format("GET /api/x HTTP/1.1\r\nAuthorization: Bearer {}\r\n\r\n", token);
        sockets.push_back(socket(AF_INET, SOCK_STREAM, 0));
        const sockaddr_in own{.sin_family = AF_INET, .sin_addr = {htonl(from)}};
        EXPECT_EQ(bind(sockets.back(), reinterpret_cast<const sockaddr*>(&own), sizeof own), 0);
        connect(sockets.back(), reinterpret_cast<const sockaddr*>(&address), sizeof address);
        EXPECT_EQ(send(sockets.back(), request.data(), request.size(), 0), std::ssize(request));
    };
    constexpr int Many = 50;
    for (int number = 0; number < Many; ++number)
        hasManyAccounts ? call(fmt::format("Eve{}", number), INADDR_LOOPBACK + 1) : call("Eve", INADDR_LOOPBACK);
    call("Ann", INADDR_LOOPBACK);

    std::vector<std::string> answered;
    while (answered.size() <= Many) {
        const bool hasCall = front.AnswerNext(std::chrono::seconds(10), [&](const HttpCall& next) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            answered.push_back(next.Token);
            return HttpAnswer{};
        });
        ASSERT_TRUE(hasCall);
    }
    const auto turn = std::ranges::find(answered, "Ann") - answered.begin();
    // Ann called last, so in order of arrival her index would be 50. She has to be among the first
    // 25 answers.
    EXPECT_LT(turn, Many / 2);
    for (const int each : sockets) close(each);
}

INSTANTIATE_TEST_SUITE_P(HttpFront, Crowding, testing::Bool());

using Downloads = test::EngineTest;

TEST_F(Downloads, GoOnAfterALineHasStoodStillForSeconds) {
    constexpr std::size_t Size = 8 << 20;  // More than the system holds on the way.
    Files::Write(DataFolder.Path() / "android" / "track.bundle", std::string(Size, 'x'));
    const HttpFront front("127.0.0.1", 0, DataFolder.Path());

    std::size_t received = 0;
    const auto receive = [&](const Http::Response&, std::string_view piece) {
        // Only the first piece waits; after that the rest has to arrive in full.
        if (received == 0) std::this_thread::sleep_for(std::chrono::milliseconds(5500));
        received += piece.size();
        return true;
    };
    const auto url = fmt::format("http://127.0.0.1:{}/bundles/android/track.bundle", front.Port());
    Await(Http::Send({.Url = url, .Sink = receive}));
    EXPECT_EQ(received, Size);
}

}  // namespace
}  // namespace standin
