// The season of ranked play. Its ladder reads as empty.

#include "data/config/rank_queries.h"
#include "data/records/rank/rank_messages.h"
#include "engine/text/format.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int SeasonDays = 14;

/// One follows the other from a fixed day on.
Shared<PVPSeasonInfo> SeasonAt(DateTime now) {
    const DateTime first(2025, 1, 6);
    const int passed = static_cast<int>((now - first).TotalDays()) / SeasonDays;
    const auto start = first.AddDays(passed * SeasonDays);
    const auto text = [](DateTime time) { return ToText(time, "yyyy-MM-dd HH:mm:ss"); };
    return New<PVPSeasonInfo>({.SeasonID = passed + 1,
                               .StartTime = text(start),
                               .EndTime = text(start.AddDays(SeasonDays)),
                               .Duration = SeasonDays});
}

}  // namespace

Routes RankRoutes() {
    return {{ApiList::GetPVPSeasonInfo, [](Call&) { return ToJsonValue(Wire(SeasonAt(DateTime::UtcNow()))); },
             Access::Player}};
}

}  // namespace standin
