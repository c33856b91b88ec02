/*
 * Chooses the brain set and behaviour profile of an online race from two JSON tables and writes
 * their keys to the race's parameters. `ChooseOnlineBots` turns the win streak into a brain level
 * and a choice between normal and hard profiles, and the helpers look up the rank's entry. The
 * brain level points straight at a name, while the profile is drawn with the lobby id as the seed.
 */
#include "race/bots/settings/online_bots.h"

#include "engine/content/bytes_asset.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/json/json_convert.h"
#include "engine/math/random.h"

namespace race {

DESCRIBE_ENUM(Rank, Iron1, Iron2, Iron3, Bronze1, Bronze2, Bronze3, Silver1, Silver2, Silver3, Gold1, Gold2, Gold3,
              Platinum1, Platinum2, Platinum3, Emerald1, Emerald2, Emerald3, Ruby1, Ruby2, Ruby3, Diamond1, Diamond2,
              Diamond3, EliteRacer, VeteranRacer, Grandace, Grandmasterace, SpeedDemon, UltimateRacer);
DESCRIBE(BrainSetGroup, FIELD(Rank), FIELD(BrainSetList));
DESCRIBE(BrainSetGroupMultiplayer, FIELD(DefaultBrain), FIELD(BrainSetMultiplayerList));
DESCRIBE(BotBehaviourProfiles, FIELD(Rank), FIELD(BotBehaviourProfilesList));
DESCRIBE(BotBehaviourProfilesMultiplayer, FIELD(DefaultProfile), FIELD(BotBehaviourProfilesNormal),
         FIELD(BotBehaviourProfilesHard));
DESCRIBE(BrainSetLiteEntry, FIELD(Rank), FIELD(BrainNames));
DESCRIBE(BrainSetLiteJson, FIELD(BrainSetList));
DESCRIBE(BotProfileLiteEntry, FIELD(Rank), FIELD(ProfileNames));
DESCRIBE(BotProfilesLiteJson, FIELD(BotBehaviourProfilesNormal), FIELD(BotBehaviourProfilesHard));

namespace {

// The win streaks from which a ranked race gets harder.
constexpr int HardProfileStreak = 3;
constexpr int SecondBrainLevelStreak = 4;
constexpr int ThirdBrainLevelStreak = 7;

template <class T>
std::string NameAt(const List<Weak<T>>& assets, int index) {
    // A missing index gives this text, not an empty string, so callers cannot test for emptiness.
    return assets.HasIndex(index) ? assets[index]->Name() : "Can't find";
}

// Finds and parses the file anew at each call. A missing file is logged and gives no table, which
// both callers turn into an empty key.
template <class Table>
std::optional<Table> LoadRankTable(std::string_view key) {
    if (const auto file = Content::Find<BytesAsset>(key))
        return FromJson<Table>(std::string(file->Data.begin(), file->Data.end()));

    Log::Error("[Client] Failed to load {} JSON", key);
    return std::nullopt;
}

String FindBrainSet(int rankId, int level) {
    const auto table = LoadRankTable<BrainSetLiteJson>("BrainSetGroupLite");
    if (!table) return {};
    // Rank ids start at 1: with 30 entries, 1 to 30 pass, and id 1 reads index 0.
    if (rankId < 1 || rankId > table->BrainSetList.Count()) {
        Log::Error("[Client] Invalid rankId: {}", rankId);
        return {};
    }
    const auto& entry = table->BrainSetList[rankId - 1];
    if (!entry.BrainNames.HasIndex(level)) {
        Log::Error("[Client] Invalid brainLevel: {}", level);
        return {};
    }
    Log::Info("[Client] Loaded BrainSet: {} | Level: {} | Rank: {}", entry.BrainNames[level], level, entry.Rank);
    return entry.BrainNames[level];
}

String DrawProfile(int rankId, bool isHard, int winRankStreak, int lobbyId) {
    const auto table = LoadRankTable<BotProfilesLiteJson>("BotBehaviourProfilesLite");
    if (!table) return {};

    const auto& entries = isHard ? table->BotBehaviourProfilesHard : table->BotBehaviourProfilesNormal;
    // A rank without profiles is turned away here too, as there would be nothing to draw from.
    // Unlike a bad rank for the brains, this is not logged.
    if (rankId < 1 || rankId > entries.Count() || entries[rankId - 1].ProfileNames.IsEmpty()) return {};

    const auto& entry = entries[rankId - 1];
    // The generator is made here from the lobby id alone, so random draws elsewhere cannot shift
    // the result. The same lobby and list give the same position.
    const int position = RandomGenerator(static_cast<std::uint64_t>(lobbyId)).Range(0, entry.ProfileNames.Count());
    Log::Info("[Client] Loaded BotBehaviourProfile: {} | Seeded random: {} | WinStreak: {} | Rank: {}",
              entry.ProfileNames[position], position, winRankStreak, entry.Rank);
    return entry.ProfileNames[position];
}

}  // namespace

std::string BrainSetGroup::GetName(int index) const {
    return NameAt(BrainSetList, index);
}

std::string BotBehaviourProfiles::GetName(int index) const {
    return NameAt(BotBehaviourProfilesList, index);
}

void ChooseOnlineBots(RaceParameters& race, int rankId, int winRankStreak, int lobbyId) {
    // When `IsNotPvPCustom` is false the streak counts as 0, which means brain level 0 and a
    // normal profile.
    const int streak = race.IsNotPvPCustom ? winRankStreak : 0;
    // The higher threshold is tested first, or a streak of 7 would stop at level 1. A streak of 3
    // has hard profiles but still level 0; 4 to 6 give level 1, and 7 or more level 2.
    const int brainLevel = streak >= ThirdBrainLevelStreak ? 2 : streak >= SecondBrainLevelStreak ? 1 : 0;
    race.BrainSet = FindBrainSet(rankId, brainLevel);
    // The unadjusted streak is passed along only for the log.
    race.BotBehaviourProfile = DrawProfile(rankId, streak >= HardProfileStreak, winRankStreak, lobbyId);
}

}  // namespace race
