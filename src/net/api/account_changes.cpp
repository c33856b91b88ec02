#include "net/api/account_changes.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/core/frame_time.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "net/api/account_term.h"

namespace net::ApiManager::AccountChanges {
namespace {

struct Counts {
    std::int64_t Known = 0;
    std::int64_t PlayerAsOf = 0;                 ///< When the player's state last came.
    std::map<std::int64_t, std::int64_t> Later;  ///< Those that replies have told of beyond a gap: before, and after.
    bool HasGoneBack = false;
    bool HasOvertaken = false;  ///< The player's state has come before the reply to a call that it knows of.
    std::optional<float> ToldAt;
};

std::int64_t LatestOf(const Counts& counts) {
    std::int64_t latest = counts.Known;
    for (const auto& [_, after] : counts.Later) latest = std::max(latest, after);
    return latest;
}

/// Takes in the later ones that follow without a gap.
void CloseGaps(Counts& counts) {
    while (!counts.Later.empty() && counts.Later.begin()->first <= counts.Known) {
        counts.Known = std::max(counts.Known, counts.Later.begin()->second);
        counts.Later.erase(counts.Later.begin());
    }
}

}  // namespace

std::int64_t KnownCount() {
    return OfAccount<Counts>().Known;
}

bool Note(const std::string& told, std::int64_t knownBefore, bool isPlayer) {
    const auto parts = Strings::Split(told, "-");
    if (parts.size() != 2) return true;
    const auto before = ParseNumber<std::int64_t>(parts[0]);
    const auto after = ParseNumber<std::int64_t>(parts[1]);
    if (!before || !after) return true;

    auto& counts = OfAccount<Counts>();
    counts.ToldAt = Time::UnscaledNow();
    const bool hasGoneBack = *before < knownBefore;
    const bool isOld = *after < LatestOf(counts) && !(isPlayer && hasGoneBack);
    if (isPlayer && isOld) return false;
    if (hasGoneBack) counts.HasGoneBack = true;
    if (!isPlayer && *before < *after && *after <= counts.PlayerAsOf) counts.HasOvertaken = true;
    // What has been told earlier is in the player's state, or was of another day or account.
    if (isPlayer || counts.HasGoneBack) counts.Later.clear();
    if (isPlayer) counts.PlayerAsOf = *after;
    auto& later = counts.Later[*before];
    later = std::max(later, *after);
    CloseGaps(counts);
    return !isOld;
}

bool HasGap() {
    const auto& counts = OfAccount<Counts>();
    return counts.HasGoneBack || counts.HasOvertaken || !counts.Later.empty();
}

void CatchUp() {
    auto& counts = OfAccount<Counts>();
    counts.Known = counts.PlayerAsOf;
    counts.HasGoneBack = counts.HasOvertaken = false;
    CloseGaps(counts);
}

bool IsNewsOlderThan(float seconds) {
    const auto& toldAt = OfAccount<Counts>().ToldAt;
    return toldAt && Time::UnscaledNow() - *toldAt > seconds;
}

}  // namespace net::ApiManager::AccountChanges
