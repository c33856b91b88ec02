#include "engine/netplay/server_clock.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

/// How long an answer counts. The quickest of them is the truest, as delays only ever add to it.
constexpr double MemorySeconds = 5;
/// The estimate is taken over at once while it is this young or this wrong, and otherwise approached slowly, so that
/// the time does not jitter.
constexpr double SettlingSeconds = 1;
constexpr double MaxErrorSeconds = 0.1;
constexpr double CorrectionPerSecond = 0.05;
constexpr double RoundTripWeight = 0.1;

}  // namespace

void ServerClock::Add(double askedAt, double serverTime, double now) {
    const double roundTrip = now - askedAt;
    if (roundTrip < 0) return;
    _roundTrip = _answers.empty() ? roundTrip : _roundTrip + RoundTripWeight * (roundTrip - _roundTrip);
    _answers.push_back({roundTrip, serverTime + roundTrip / 2 - now, now});
    while (_answers.front().At < now - MemorySeconds) _answers.pop_front();
}

double ServerClock::At(double now) {
    if (_answers.empty()) return 0;
    const double best = std::ranges::min_element(_answers, {}, &Answer::RoundTrip)->Lead;
    const double step = CorrectionPerSecond * (now - std::exchange(_movedAt, now));
    const bool isSettled = now - _answers.front().At > SettlingSeconds && std::abs(best - _lead) < MaxErrorSeconds;
    _lead = isSettled ? std::clamp(best, _lead - step, _lead + step) : best;
    return _latest = std::max(_latest, now + _lead);
}

}  // namespace engine
