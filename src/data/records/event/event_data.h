#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct DictionaryIntWrapper;
struct EventConditionConfig;
struct RewardItem;
struct ShowEventConfig;

/// One live event. The store fills in the player's side of it from an `EventDetail`.
struct EventData {
    DESCRIBED(EventData);

    int GetId() const { return RequireId != 0 ? RequireId : Id; }
    /// When it expires for this player.
    DateTime TimeEnd() const;

    // Without an argument, these tell whether the event has the condition at all.
    bool PassRankMapPlay() const { return !RankMapPlays.IsEmpty(); }
    bool PassBossMapPlay() const { return !BossMapPlays.IsEmpty(); }
    bool PassMapDefeat() const { return !MapDefeats.IsEmpty(); }
    bool HasDayOfWeeks() const { return DayOfWeeks.Count() == 2; }

    /// Whether the player's counts on all listed maps together reach the first entry's value.
    bool PassRankMapPlay(const Dictionary<int, int>& rankMapPlay) const;
    bool PassMapDefeat(const Dictionary<int, int>& mapDefeat) const;
    /// Whether, in any one entry, every map has been played as often as it asks.
    bool PassBossMapPlay(const Dictionary<int, int>& bossMapPlay) const;
    /// Whether it is now within the weekly window, which never wraps round the end of the week.
    bool PassDayOfWeek() const;

    int Id{};  ///< Within its group.
    data::EventType EventType{};
    String Title{};  ///< A term.
    String Content{};
    DateTime TimeStart{};  ///< For this player.
    float LifeTimeHour{};
    List<int> Parameters{};                  ///< They depend on the kind; the second is the key of the show history.
    List<Shared<RewardItem>> ItemEffects{};  ///< What the event grants or shows.
    int ParentId{};                          ///< The group's id.
    List<Shared<DictionaryIntWrapper>> RankMapPlays{};  ///< The conditions go from map id to a count.
    bool IsLastShow{};                                  ///< It has had its last showing after it expired.
    List<Shared<DictionaryIntWrapper>> BossMapPlays{};
    List<Shared<DictionaryIntWrapper>> BossMapDefeats{};
    int ActiveAfterExpired{};
    int ProgressId{};
    List<Shared<DictionaryIntWrapper>> MapDefeats{};
    Dictionary<int, List<int>>
        DayOfWeeks{};  ///< The weekly window's start and end: day (0 is Sunday) to hour, minute, second.
    float MinLifeTimeHour{};
    int RequireId{};  ///< Stands in for `Id` unless it is 0.
    int ConditionId{};
    String Note{};
    Shared<data::ShowEventConfig> ShowEventConfig{};  ///< Absent when there are no limits.
    bool IsNew{};                                     ///< Its popup is shown at once.
    Shared<data::EventConditionConfig> EventConditionConfig{};
};

/// Conditions of an event that the server judges.
struct EventConditionConfig {
    DESCRIBED(EventConditionConfig);

    int CarID{};
    int LoseCount{};
    List<int> RequiredPacks{};
    bool HasAllRequired{};
    List<int> ExcludedPacks{};
};

/// When an event's popup is shown again.
struct ShowEventConfig {
    DESCRIBED(ShowEventConfig);

    float TimeReshow{};             ///< Seconds of game time; 0 or less for never.
    List<int> ProgressShowEvent{};  ///< At these counts of campaign stages played.
    int CountFirstShow{};           ///< Checks that pass before the first showing.
};

}  // namespace data
