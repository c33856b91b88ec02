#include "tests/driver/truths/truth.h"

#include <algorithm>
#include <vector>

#include "engine/core/log.h"
#include "engine/text/strings.h"

namespace driver {
namespace {

constexpr double SecondsBetweenLooks = 0.25;

/// What is meant to be so: a truth, and a part of what speaks against it.
struct TruthException {
    std::string_view Truth;
    std::string_view Untruth;
    std::string_view Reason;
};
constexpr std::initializer_list<TruthException> TruthExceptions{};

std::vector<Truth>& Truths() {
    static std::vector<Truth> truths;
    return truths;
}

bool IsMeant(const Truth& truth, std::string_view untruth) {
    return std::ranges::any_of(TruthExceptions, [&](const TruthException& exception) {
        return exception.Truth == truth.Name && Strings::Contains(untruth, exception.Untruth);
    });
}

}  // namespace

TruthSet::TruthSet(std::initializer_list<Truth> truths) {
    Truths().insert(Truths().end(), truths);
}

void Witness::Watch(double seconds) {
    _sinceLastLook += seconds;
    if (_sinceLastLook >= SecondsBetweenLooks) Look(std::exchange(_sinceLastLook, 0));
}

void Witness::Look(double seconds) {
    for (const auto& truth : Truths()) {
        const auto untruth = truth.Untruth();
        if (untruth.empty() || IsMeant(truth, untruth)) {
            _doubts.erase(truth.Name);
            continue;
        }
        auto& doubt = _doubts[truth.Name];
        // A long frame is a single look: whatever it has upset has had no time to follow.
        doubt.Seconds += std::min(seconds, SecondsBetweenLooks);
        if (doubt.Seconds <= truth.SecondsToHeal || std::exchange(doubt.IsReported, true)) continue;
        Log::Error("{} Not so: {}", truth.Name, untruth);
    }
}

}  // namespace driver
