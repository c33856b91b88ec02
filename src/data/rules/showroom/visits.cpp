/*
 * Decides from the visitor's collections of the current day whether another is allowed, testing
 * the day's limit first, then this showroom, then the pause.
 */
#include "data/rules/showroom/visits.h"

#include "data/rules/showroom/income.h"
#include "engine/math/scalar.h"

namespace data::Rules {

VisitorsTurn CheckVisitorsTurn(const List<Shared<ReceiveIncomeTime>>& times, const String& ownerId, int mostADay,
                               DateTime now) {
    using enum VisitorsTurn::Limit;
    const auto timeOf = [](const auto& each) { return FromUnixMilliseconds(each->TimeReceive); };
    const auto today = times.Where([&](const auto& each) { return timeOf(each).Date() == now.Date(); });
    // A collection at 23:50 yesterday imposes no pause at 00:05, because only today's are looked
    // at.
    if (today.IsEmpty()) return {};
    if (today.Count() >= mostADay) return {.Reached = Day};

    const auto here = today.FindLast([&](const auto& each) { return each->AccountId == ownerId; });
    if (here) return {.Reached = ShowRoom, .LastHere = timeOf(here)};

    const auto pause = TimeSpan::FromHours(1);
    const auto since = now - timeOf(today.OrderBy(&ReceiveIncomeTime::TimeReceive).Last());
    if (since > pause) return {};
    // After 20.5 minutes, 39.5 remain and 39 is reported. At exactly one hour the pause still
    // holds, with 0 minutes.
    return {.Reached = Pause, .MinutesToWait = Math::TruncateToInt((pause - since).TotalMinutes())};
}

}  // namespace data::Rules
