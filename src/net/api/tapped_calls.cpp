/*
 * Keeps a table of the calls that nobody has answered, so that a repeat finds its old id. A sender
 * takes an id with `TakeIdOf`, calls `Keep` while there is no answer and `Drop` once there is one.
 * Two flags hold what the table can't show after an entry is replaced or erased. `IsChangeLost`
 * weighs all of this together, and `DropAll` starts afresh.
 */
#include "net/api/tapped_calls.h"

#include <algorithm>
#include <map>
#include <utility>

#include "net/api/account_changes.h"
#include "net/api/account_term.h"
#include "net/api/endpoint.h"
#include "net/http/request_id.h"

namespace net::ApiManager::TappedCalls {
namespace {

struct KeptCall {
    std::string Content;  ///< The route with its query, and the body.
    std::string Id;
    bool IsSending = false;
};

/// By content, or for a choice by the route alone.
using KeptCalls = std::map<std::string, KeptCall>;

struct Doubts {
    KeptCalls Calls;
    bool HasReplacedChoice = false;
    bool HasLostChange = false;
};

KeptCalls& Kept() {
    return OfAccount<Doubts>().Calls;
}

std::string ContentOf(const Endpoint& endpoint) {
    return endpoint.Route + '\n' + endpoint.Body;
}

// For a choice, "pick?x=1" and "pick?x=2" both give the key "pick". Without a '?', `find` returns
// `npos` and `substr` keeps the whole route.
std::string KeyOf(const Endpoint& endpoint) {
    return endpoint.IsChoice ? endpoint.Route.substr(0, endpoint.Route.find('?')) : ContentOf(endpoint);
}

const KeptCall* Find(const Endpoint& endpoint) {
    const auto kept = Kept().find(KeyOf(endpoint));
    // A choice's key also fits an earlier, different pick, so the content must match too, or the
    // new pick would go out under the old id.
    return kept != Kept().end() && kept->second.Content == ContentOf(endpoint) ? &kept->second : nullptr;
}

}  // namespace

std::string TakeIdOf(const Endpoint& endpoint) {
    const auto* const kept = Find(endpoint);
    return kept ? kept->Id : RequestId::Take();
}

bool IsKept(const Endpoint& endpoint) {
    return Find(endpoint);
}

bool IsSending(const Endpoint& endpoint) {
    const auto* const kept = Find(endpoint);
    return kept && kept->IsSending;
}

void Keep(const Endpoint& endpoint, const std::string& id, bool isSending) {
    // `[]` makes an empty entry for a new key, so an empty `Id` means that nothing was kept. The
    // same id is the same call kept again, and loses nothing.
    auto& kept = Kept()[KeyOf(endpoint)];
    // Another choice that nobody has answered either: the server may have made both.
    if (!kept.Id.empty() && kept.Id != id) NoteLostChange();
    kept = {ContentOf(endpoint), id, isSending};
}

void Drop(const Endpoint& endpoint) {
    // Must be read before the erase, which removes the entry it looks for.
    const bool wasKept = IsKept(endpoint);
    const bool hasDropped = Kept().erase(KeyOf(endpoint)) > 0;
    // An entry went, but with other content: pick A was answered while pick B was kept in its
    // place.
    if (hasDropped && !wasKept) OfAccount<Doubts>().HasReplacedChoice = true;
}

bool TakeReplacedChoice() {
    return std::exchange(OfAccount<Doubts>().HasReplacedChoice, false);
}

void NoteLostChange() {
    OfAccount<Doubts>().HasLostChange = true;
}

bool IsChangeLost() {
    // Bound by position, so the names must follow the order of the fields in `Doubts`.
    const auto& [calls, hasReplacedChoice, hasLostChange] = OfAccount<Doubts>();
    const auto isSending = [](const auto& call) { return call.second.IsSending; };
    return (hasLostChange || !calls.empty() || AccountChanges::HasGap()) && std::ranges::none_of(calls, isSending);
}

void DropAll() {
    OfAccount<Doubts>() = {};
    // The gap is held outside `Doubts`, so the reset above doesn't touch it.
    AccountChanges::CatchUp();
}

}  // namespace net::ApiManager::TappedCalls
