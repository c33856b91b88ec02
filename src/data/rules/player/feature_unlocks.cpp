#include "data/rules/player/feature_unlocks.h"

#include "data/config/unlock_queries.h"
#include "data/records/values/unlock_object.h"

namespace data::Rules {

bool RefreshUnlockStatus(const Shared<PlayerData>& player) {
    const auto config = ConfigData::GetUnlockConfig();
    if (!config) return false;
    for (const auto& [tab, rule] : config->UnlockObjects) {
        auto& state = player->UnlockStatus.GetOrAdd(tab);
        if (!state) state = New<UnlockObject>({rule->UnlockMethod, rule->UserLevel, rule->Stage});
        state->IsUnlocked = ConfigData::IsUnlocked(tab, player);
        if (!state->IsUnlocked) state->IsAnimPlayed = false;
    }
    return true;
}

Shared<UnlockObject> MarkUnlockShown(const PlayerData& player, const String& tab) {
    const auto state = player.UnlockStatus.GetOrDefault(tab);
    if (state) state->IsUnlocked = state->IsAnimPlayed = true;
    return state;
}

}  // namespace data::Rules
