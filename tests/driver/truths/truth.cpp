/*
 * Gathers the truths of each `TruthSet` into one list and holds a running game to them. The time
 * of each frame adds up until a look is due; a look asks every truth what speaks against it, adds
 * to the doubt about a broken one, and logs that doubt when it has lasted longer than the truth
 * allows.
 */
#include "tests/driver/truths/truth.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/text/strings.h"
#include "tests/driver/truths/account_truth.h"
#include "tests/support/allocation_counter.h"

namespace driver {
namespace {

constexpr double SecondsBetweenLooks = 0.25;

/// What is meant to be so: a truth, and a part of what speaks against it.
struct TruthException {
    std::string_view Truth;
    std::string_view Untruth;
    std::string_view Reason;
};
constexpr TruthException TruthExceptions[]{
    {AgreementTruth, "Player.Level: 10 on the client, 30 on the server",
     "testers read that what the server does for them counts from the next start"},
    {"What is paid or given is what was tapped.", "TESTER TOOLS", "testers give and take money without a price"},
};

std::vector<Truth>& Truths() {
    // Made at the first call, so sets in other files can add to it in whatever order static
    // objects are built.
    static std::vector<Truth> truths;
    return truths;
}

}  // namespace

TruthSet::TruthSet(std::initializer_list<Truth> truths) {
    Truths().insert(Truths().end(), truths);
}

const std::vector<Truth>& AllTruths() {
    return Truths();
}

bool IsMeant(std::string_view truth, std::string_view untruth) {
    return std::ranges::any_of(TruthExceptions, [&](const TruthException& exception) {
        return exception.Truth == truth && Strings::Contains(untruth, exception.Untruth);
    });
}

void Witness::Watch(double seconds) {
    const test::UncountedAllocations watching;
    _sinceLastLook += seconds;
    if (_sinceLastLook >= SecondsBetweenLooks) Look(std::exchange(_sinceLastLook, 0));
}

void Witness::Look(double seconds) {
    for (const auto& truth : Truths()) {
        const auto untruth = truth.Untruth();
        if (untruth.empty() || IsMeant(truth.Name, untruth)) {
            // The time starts again from zero, so an untruth must be there at each look to be
            // reported.
            _doubts.erase(truth.Name);
            continue;
        }
        auto& doubt = _doubts[truth.Name];
        // A long frame is a single look: whatever it has upset has had no time to follow.
        doubt.Seconds += std::min(seconds, SecondsBetweenLooks);
        // With one second to heal, the fifth look in a row reports it, as 1.25 is more than 1. The
        // flag keeps later looks quiet until the truth holds again.
        if (doubt.Seconds <= truth.SecondsToHeal || std::exchange(doubt.IsReported, true)) continue;
        Log::Error("{} Not so: {}", truth.Name, untruth);
    }
}

}  // namespace driver
