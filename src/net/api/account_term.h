#pragma once

#include "engine/core/global.h"
#include "engine/core/string.h"
#include "net/layer.h"

/// A term is the time for which the device plays one account. Calls, tokens and whatever else belongs to that account
/// end with it. Main thread only.
namespace net::ApiManager {

/// Another number in each term. It begins when the device changes to another account, and not when it learns what its
/// own is called.
int AccountTerm();

/// From now on the device plays the account that the player has chosen.
void PlayAccount(const String& accountId);

/// What is known of the account that is played; it begins anew with each term.
template <class State>
State& OfAccount() {
    struct Kept {
        int Term = 0;
        State Value{};
    };
    auto& kept = Global<Kept>();
    if (const int term = AccountTerm(); kept.Term != term) kept = {.Term = term};
    return kept.Value;
}

}  // namespace net::ApiManager
