/*
 * Stands between the game's HTTP calls and the network, so that calls take time, get lost or are
 * refused as a script demands. Join installs a handler that notes each call and passes it straight
 * on while nothing has been set. After the first setting Carry takes over: it draws a Journey,
 * waits for the way there, answers by itself or lets the server answer, and waits for the way
 * back. The commands at the end change these settings through the Driver.
 */
#include "tests/driver/moments.h"

#include <algorithm>
#include <limits>

#include "data/records/api/http_response.h"
#include "engine/core/application.h"
#include "engine/net/bad_network.h"
#include "engine/net/link.h"
#include "engine/platform/device.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"
#include "tests/driver/script.h"
#include "tests/driver/truths/time_truths.h"

namespace driver {
namespace {

Http::Response FailedAs(Http::Failure failure, std::string error) {
    return {.Failed = failure, .Error = std::move(error)};
}

}  // namespace

void CallNetwork::Set(const Conditions& conditions) {
    _conditions = conditions;
    // Nothing turns this off again. Conditions of zero still lead through Carry, where no wait is
    // left unless an answer is held.
    _isSet = true;
}

void CallNetwork::Refuse(const std::string& route, int answer) {
    // A 0 is kept in the map, not erased; RefusalOf passes over it.
    _refusals[route] = answer;
    _isSet = true;
}

void CallNetwork::Hold(const std::string& route, double seconds) {
    _lateAnswers[route] = seconds;
    _isSet = true;
}

void CallNetwork::Join() {
    Http::SetNetwork([this](Http::Request request, Http::PassOn passOn, CancellationToken token) {
        NoteRequest(request.Url, request.Body);
        return _isSet ? Carry(std::move(request), std::move(passOn), std::move(token)) : passOn(std::move(request));
    });
}

CallNetwork::Journey CallNetwork::Plan(const std::string& url) {
    // The same routes are slow with every seed, so that a run can be compared with others.
    const auto route = url.substr(0, url.find('?'));
    // Goes by the code of the last character: 'd' is 100, so a route ending in it is slow, while
    // 'e', 101, is not.
    const bool isSlow = !route.empty() && route.back() % 5 == 0;
    // With UsualSeconds at 0.2 a call takes 0.1 to 0.3 seconds, and 0.3 to 0.9 on a slow route.
    double seconds = _conditions.UsualSeconds * Between(0.5, 1.5) * (isSlow ? 3 : 1);
    if (_dice() % CallsForOneRare == 0) seconds = std::max(seconds, _conditions.RareSeconds);

    double late = 0;
    for (const auto& [held, by] : _lateAnswers) late += Strings::Contains(url, held) ? by : 0;
    const double there = seconds * Between(0.2, 0.8);
    // One draw settles both ways, so a call lost on the way there never counts as arriving back.
    // With LostShare at 0.1, a draw of 0.03 is lost going, 0.07 only coming back, and 0.1 or more
    // arrives.
    const double luck = Between(0, 1);
    return {.SecondsThere = there,
            .SecondsBack = seconds - there + late,
            .ArrivesThere = luck >= _conditions.LostShare / 2,
            .ArrivesBack = luck >= _conditions.LostShare};
}

std::optional<Http::Response> CallNetwork::RefusalOf(std::string_view url) const {
    constexpr int firstReturnCode = 600;
    // The map is sorted, so of several routes that match, the first in that order with an answer
    // other than 0 decides.
    for (const auto& [route, answer] : _refusals) {
        if (answer == 0 || !Strings::Contains(url, route)) continue;
        if (answer < firstReturnCode) return Http::Response{.Status = answer};
        return Http::Response{.Status = 200,
                              .Body = HttpResponse<>(static_cast<ReturnCode>(answer), nullptr, {}).ToJsonText()};
    }
    return std::nullopt;
}

Task<Http::Response> CallNetwork::Carry(Http::Request request, Http::PassOn passOn, CancellationToken token) {
    const auto url = request.Url;
    const auto journey = Plan(url);
    // Float's largest value, not double's, as the waits below are cast to float.
    const double patience = request.TimeoutSeconds > 0 ? request.TimeoutSeconds : std::numeric_limits<float>::max();
    // With a timeout of 5, 3 seconds there and 4 back, 2 are left: the server gets the call, yet
    // the caller sees TimedOut once those 2 have passed.
    const double left = patience - journey.SecondsThere;
    try {
        if (journey.SecondsThere > 0)
            co_await WaitRealSeconds(static_cast<float>(std::min(journey.SecondsThere, patience)), token);
        if (left <= 0) co_return FailedAs(Http::Failure::TimedOut, "It took too long on the way there");
        if (!journey.ArrivesThere) co_return FailedAs(Http::Failure::CutOff, "It was lost on the way there");

        auto response = RefusalOf(url);
        if (response) co_await NextFrame();  // No answer comes during the call itself.
        if (!response) response = co_await passOn(std::move(request));

        if (journey.SecondsBack > 0)
            co_await WaitRealSeconds(static_cast<float>(std::min(journey.SecondsBack, left)), token);
        if (journey.SecondsBack >= left) co_return FailedAs(Http::Failure::TimedOut, "The reply took too long");
        // The network may have gone meanwhile. A game that counts as offline because nobody answers still gets answers.
        const bool isOff = Device::AreRequestsAnswered() && Device::NetworkReachability() == Reachability::None;
        const bool isCut = isOff && response->Failed == Http::Failure::None;
        if (!journey.ArrivesBack || isCut) co_return FailedAs(Http::Failure::CutOff, "The reply was lost");
        co_return std::move(*response);
    } catch (const CancelledError&) {
    }
    // Reached only after a CancelledError, so the caller gets a response in place of the
    // exception.
    co_return FailedAs(Http::Failure::Cancelled, "It is no longer wanted");
}

namespace {

const CommandSet momentCommands{
    {"latency", "SECONDS [RARE [LOST]]",
     "from now on a call takes about so long, now and then RARE, and LOST per cent fail; the UDP links are as slow",
     [](Driver& driver, Words& words) {
         CallNetwork::Conditions conditions{.UsualSeconds = words.Number()};
         conditions.RareSeconds = words.NumberOr(conditions.UsualSeconds);
         conditions.LostShare = words.NumberOr(0) / 100;
         driver.Calls().Set(conditions);
         // UDP delays count one way: a latency of 0.2 makes 0.1 in each direction, with a jitter
         // of 0.05.
         Link::SetConditionsOfAll({.DelaySeconds = conditions.UsualSeconds / 2,
                                   .JitterSeconds = conditions.UsualSeconds / 4,
                                   .LossShare = conditions.LostShare});
     }},
    {"refuse", "ROUTE ANSWER", "answer calls to such an address with an HTTP status or a return code; 0 ends it",
     [](Driver& driver, Words& words) {
         // Read in a statement of its own, since C++ leaves open which argument of a call is
         // evaluated first, and the words must be taken in order.
         const auto route = words.Text();
         driver.Calls().Refuse(route, static_cast<int>(words.Number()));
     }},
    {"hold-answers", "ROUTE SECONDS", "the server gets calls to such an address, and its answers come so much later",
     [](Driver& driver, Words& words) {
         const auto route = words.Text();
         driver.Calls().Hold(route, words.Number());
     }},
    {"sleep", "SECONDS", "the device sleeps, while the time of day and the others go on",
     [](Driver& driver, Words& words) { driver.Sleep(words.Number()); }},
    {"clock", "HOURS", "set the device's clock ahead, or back; the server's stays",
     [](Driver& driver, Words& words) { driver.MoveClock(words.Number()); }},
};

}  // namespace
}  // namespace driver
