#include "data/records/event/event_data.h"

#include <optional>

#include "data/records/values/list_elements.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(EventData, WIRE(1, Id), WIRE(2, EventType), WIRE(3, Title), WIRE(4, Content), WIRE(5, TimeStart),
         WIRE(6, LifeTimeHour), WIRE(7, Parameters), WIRE(8, ItemEffects), WIRE(9, ParentId), WIRE(11, RankMapPlays),
         WIRE(12, IsLastShow), WIRE(13, BossMapPlays), WIRE(14, BossMapDefeats), WIRE(15, ActiveAfterExpired),
         WIRE(16, ProgressId), WIRE(18, MapDefeats), WIRE(19, DayOfWeeks), WIRE(20, MinLifeTimeHour),
         WIRE(21, RequireId), WIRE(22, ConditionId), WIRE(23, Note), WIRE(26, ShowEventConfig), WIRE(27, IsNew),
         WIRE(28, EventConditionConfig));
DESCRIBE(EventConditionConfig, WIRE(1, CarID), WIRE(2, LoseCount), WIRE(3, RequiredPacks), WIRE(4, HasAllRequired),
         WIRE(5, ExcludedPacks));
DESCRIBE(ShowEventConfig, WIRE(1, TimeReshow), WIRE(2, ProgressShowEvent), WIRE(3, CountFirstShow));

namespace {

bool ReachesSummedCount(const List<Shared<DictionaryIntWrapper>>& conditions, const Dictionary<int, int>& counts) {
    if (conditions.IsEmpty()) return true;

    std::optional<std::int64_t> remaining;
    for (const auto& condition : conditions) {
        for (const auto& [map, needed] : condition->Dictionary) {
            remaining = remaining.value_or(needed) - counts.GetOrDefault(map);
        }
    }
    return remaining && *remaining < 1;
}

/// The instant within the Sunday-to-Saturday week of `now`.
DateTime InWeekOf(DateTime now, const std::pair<int, List<int>>& dayAndTime) {
    const auto& [day, time] = dayAndTime;
    return now.Date()
        .AddDays(day - static_cast<int>(now.Weekday()))
        .AddHours(time[0])
        .AddMinutes(time[1])
        .AddSeconds(time[2]);
}

}  // namespace

DateTime EventData::TimeEnd() const {
    return TimeStart.AddHours(LifeTimeHour);
}

bool EventData::PassRankMapPlay(const Dictionary<int, int>& rankMapPlay) const {
    return ReachesSummedCount(RankMapPlays, rankMapPlay);
}

bool EventData::PassMapDefeat(const Dictionary<int, int>& mapDefeat) const {
    return ReachesSummedCount(MapDefeats, mapDefeat);
}

bool EventData::PassBossMapPlay(const Dictionary<int, int>& bossMapPlay) const {
    const auto isPlayedEnough = [&](const std::pair<int, int>& needed) {
        const auto plays = bossMapPlay.TryGet(needed.first);
        return plays && *plays >= needed.second;
    };
    return BossMapPlays.IsEmpty() || BossMapPlays.Any([&](const auto& condition) {
        return !condition->Dictionary.IsEmpty() && condition->Dictionary.Entries().All(isPlayedEnough);
    });
}

bool EventData::PassDayOfWeek() const {
    if (!HasDayOfWeeks()) return false;

    const auto now = DateTime::UtcNow();
    return now >= InWeekOf(now, DayOfWeeks.EntryAt(0)) && now < InWeekOf(now, DayOfWeeks.EntryAt(1));
}

}  // namespace data
