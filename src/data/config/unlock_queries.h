#pragma once

#include "data/records/values/unlock_object.h"

namespace data {
struct MatchProcessData;
struct PlayerData;
}  // namespace data

namespace data::ConfigData {

Shared<UnlockConfig> GetUnlockConfig();
/// The rule of a menu feature, such as "Garage"; absent also without a configuration.
Shared<UnlockObject> GetUnlockObject(const String& tab);

/// A feature without a rule is open. Rules by item count as met: the screens test those themselves.
bool IsUnlocked(const String& tab, const Shared<PlayerData>& data);
bool IsUnlocked(const Shared<UnlockObject>& unlockObject, const Shared<PlayerData>& data);
/// Whether the player has won this stage of the campaign, by its record. A best place of 0 counts, as in progress from
/// before places were kept.
bool IsStageWon(const Shared<MatchProcessData>& stage);
/// Whether the player has passed that many campaign matches.
bool IsMatchPassed(const Shared<PlayerData>& data, int matchRequired);
/// Whether the map, counted from 1, is open: the player has reached it, or has finished the one before it.
bool IsMapPass(const Shared<PlayerData>& data, int map);

/// The level or stage to show on a locked feature. Throws for a rule of any other kind, and without one.
int GetUnlockRequirement(const String& tab);
int GetUnlockRequirement(const Shared<UnlockObject>& unlockObject);
/// A match's running number in the campaign, from 1.
int ProgressionLevel(int mapIndex, int matchIndex);
/// The index of the map that holds the feature's stage, or 0.
int GetChapter(const String& tab);
int GetLevelUnlockToChat();

}  // namespace data::ConfigData
