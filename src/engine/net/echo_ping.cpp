/*
 * Times one datagram to a server and back. The constructor asks at once if the host reads as an
 * address; otherwise `IsDone` asks when the look-up has ended, so it has to be polled. The answer
 * is the question with its first four bytes changed, and both ends build it with `AnswerTo`.
 */
#include "engine/net/echo_ping.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/global.h"
#include "engine/math/random.h"
#include "engine/net/bad_network.h"
#include "engine/net/net_clock.h"
#include "engine/tasks/workers.h"

namespace engine {
namespace {

/// A packet of a connection never begins with a "P", as that would stand for a compressed one.
constexpr std::array<std::uint8_t, 4> EchoQuestion{'P', 'I', 'N', 'G'}, EchoAnswer{'P', 'O', 'N', 'G'};
constexpr std::size_t NonceBytes = 8;

}  // namespace

EchoPing::EchoPing(const std::string& host, int port)
    : _server(UdpAddress::Read(host, port)), _question(EchoQuestion.begin(), EchoQuestion.end()) {
    RandomGenerator random;
    // The random bytes tell the answer to this question from one to another.
    for (std::size_t i = 0; i < NonceBytes; ++i) _question.push_back(static_cast<std::uint8_t>(random.NextBits()));
    if (!_server) _lookUp = RunOnWorker([=] { return UdpAddress::Find(host, port); });
    Ask();
}

void EchoPing::Ask() {
    if (_server) _server = _server->Target();
    _sentAt = NetClockSeconds();
    // In a blackout nothing is sent, so `IsDone` stays false.
    if (_server && !Global<ConditionsOfAll>().Now.IsBlackout) _socket.Send(*_server, _question);
}

bool EchoPing::IsDone() {
    if (!_server && _lookUp.IsDone()) {
        _server = _lookUp.Result();
        Ask();
    }
    const auto expected = AnswerTo(_question);
    while (_milliseconds < 0) {
        const auto datagram = _socket.Receive();
        if (!datagram) return false;
        // Strays are skipped, and the loop goes on to the next datagram in the socket.
        if (datagram->Data != expected || datagram->From != _server) continue;
        // Counts to the arrival, not to this call. The floor of 0 matters, as a negative value
        // means that no answer has come.
        _milliseconds =
            static_cast<int>(std::lround(std::max(0.0, NetClockSecondsAt(datagram->ArrivedAt) - _sentAt) * 1000));
    }
    return true;
}

Bytes EchoPing::AnswerTo(std::span<const std::uint8_t> datagram) {
    const bool isQuestion = datagram.size() == EchoQuestion.size() + NonceBytes &&
                            std::equal(EchoQuestion.begin(), EchoQuestion.end(), datagram.begin());
    if (!isQuestion) return {};
    Bytes answer(datagram.begin(), datagram.end());
    std::ranges::copy(EchoAnswer, answer.begin());
    return answer;
}

}  // namespace engine
