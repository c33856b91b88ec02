#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"

namespace data {

/// The rule that unlocks a feature tab or a car pack, and the player's state of it.
struct UnlockObject {
    DESCRIBED(UnlockObject);

    data::UnlockMethod UnlockMethod{};
    int UserLevel{};  ///< For `Level`.
    int Stage{};      ///< For `Progression`, the matches to pass; for `Map`, the map to pass, counted from 1.
    bool IsUnlocked{};
    bool IsAnimPlayed{};
    List<int> ItemKeyIds{};  ///< For `ItemKey`: what must be owned first.
};

/// The rules of the menu's tabs, by tab name.
struct UnlockConfig {
    DESCRIBED(UnlockConfig);

    Dictionary<String, Shared<UnlockObject>> UnlockObjects{};
};

}  // namespace data
