#include "spare/net/store/event_reshow.h"

#include <map>
#include <optional>

#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "net/store/player.h"
#include "spare/data/config/event_queries.h"

namespace net::DataManagerStatic {
namespace {

struct Showings {
    std::optional<double> LastAt;
    int LastProgress = 0;
    int ChecksBefore = 0;
};

int StagesPlayed() {
    return PlayerData()->CampaignProcess.Sum(
        [](const auto& map) { return map->MatchProcessData.Count(ConfigData::IsStageWon); });
}

}  // namespace

bool AllowReshow(const EventData& event) {
    constexpr int KeyParameter = 1;
    auto& showings = Global<std::map<int, Showings>>()[event.Parameters[KeyParameter]];
    const auto rules = event.ShowEventConfig ? event.ShowEventConfig : ConfigData::GetShowEventConfig();
    const double now = Time::PreciseNow();
    const int progress = StagesPlayed();

    bool isDue = event.IsNew || !rules;
    if (!isDue && showings.LastAt) {
        const bool isTime = rules->TimeReshow > 0 && now >= *showings.LastAt + rules->TimeReshow;
        isDue = isTime || (progress != showings.LastProgress && rules->ProgressShowEvent.Contains(progress));
    } else if (!isDue) {
        isDue = ++showings.ChecksBefore > rules->CountFirstShow;
    }
    if (isDue) showings = {now, progress};
    return isDue;
}

}  // namespace net::DataManagerStatic
