#include "net/store/progress/midnight.h"

#include "common/time/growing_pause.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "net/api/session.h"
#include "net/store/account/lost_changes.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/live_events.h"
#include "net/store/progress/quests.h"
#include "net/store/progress/rank.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

constexpr float SecondsBetweenLooks = 1;

struct Renewal {
    double LookAt = 0;
    bool HasEnded = false;  ///< At the last look.
    common::GrowingPause Pause{5, 20};
    Task<> Asking;
};

Task<> Renew() {
    if (co_await RenewQuests()) Tell(EventManager::OnQuestUpdated);
    if (IsSeasonOver()) co_await GetPVPSeasonInfo(true);
    if (AreEventsOld()) co_await GetEvents();
}

}  // namespace

void RenewWhatHasEnded() {
    auto& renewal = Global<Renewal>();
    const double now = Time::PreciseUnscaledNow();
    if (now < renewal.LookAt || !renewal.Asking.IsDone()) return;
    renewal.LookAt = now + SecondsBetweenLooks;
    if (!PlayerData() || ApiManager::IsNotConnected() || LostChanges::IsPlayerKept()) return;

    if (!HaveQuestsEnded() && !IsSeasonOver() && !AreEventsOld()) {
        renewal = {.LookAt = renewal.LookAt};
        return;
    }
    renewal.LookAt = now + renewal.Pause.Next();
    if (std::exchange(renewal.HasEnded, true)) renewal.Asking = Renew();
}

}  // namespace net::DataManagerStatic
