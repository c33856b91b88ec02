#pragma once

#include <string>
#include <vector>

#include "race/bots/settings/director_data.h"
#include "services/race/race_parameters.h"

namespace race {

enum class Rank {
    Iron1,
    Iron2,
    Iron3,
    Bronze1,
    Bronze2,
    Bronze3,
    Silver1,
    Silver2,
    Silver3,
    Gold1,
    Gold2,
    Gold3,
    Platinum1,
    Platinum2,
    Platinum3,
    Emerald1,
    Emerald2,
    Emerald3,
    Ruby1,
    Ruby2,
    Ruby3,
    Diamond1,
    Diamond2,
    Diamond3,
    EliteRacer,
    VeteranRacer,
    Grandace,
    Grandmasterace,
    SpeedDemon,
    UltimateRacer
};
DESCRIBED_ENUM(Rank);

// The bots of online races by rank, as assets.

struct BrainSetGroup {
    DESCRIBED(BrainSetGroup);

    std::string GetName(int index) const;

    race::Rank Rank{};
    List<Weak<VehicleBrainCollection>> BrainSetList;
};

class BrainSetGroupMultiplayer : public Asset {
public:
    DESCRIBED(BrainSetGroupMultiplayer);

    Weak<VehicleBrainCollection> DefaultBrain;
    List<BrainSetGroup> BrainSetMultiplayerList;
};

struct BotBehaviourProfiles {
    DESCRIBED(BotBehaviourProfiles);

    std::string GetName(int index) const;

    race::Rank Rank{};
    List<Weak<BotBehaviourProfile>> BotBehaviourProfilesList;
};

class BotBehaviourProfilesMultiplayer : public Asset {
public:
    DESCRIBED(BotBehaviourProfilesMultiplayer);

    Weak<BotBehaviourProfile> DefaultProfile;
    List<BotBehaviourProfiles> BotBehaviourProfilesNormal;
    List<BotBehaviourProfiles> BotBehaviourProfilesHard;
};

// The same by key, as the JSON that a race reads. An entry's position is its rank id less one.

struct BrainSetLiteEntry {
    DESCRIBED(BrainSetLiteEntry);

    std::string Rank;              ///< Only for the log.
    List<std::string> BrainNames;  ///< By brain level.
};

struct BrainSetLiteJson {
    DESCRIBED(BrainSetLiteJson);

    List<BrainSetLiteEntry> BrainSetList;
};

struct BotProfileLiteEntry {
    DESCRIBED(BotProfileLiteEntry);

    std::string Rank;
    List<std::string> ProfileNames;
};

struct BotProfilesLiteJson {
    DESCRIBED(BotProfilesLiteJson);

    List<BotProfileLiteEntry> BotBehaviourProfilesNormal;
    List<BotProfileLiteEntry> BotBehaviourProfilesHard;
};

/// Gives an online race the keys of its brains and profile, by the lobby owner's rank and win streak. Every client of a
/// lobby gets the same. A key that cannot be found is empty.
void ChooseOnlineBots(RaceParameters& race, int rankId, int winRankStreak, int lobbyId);

}  // namespace race
