#include "net/store/account/lost_changes.h"

#include <algorithm>
#include <utility>

#include "data/config/game_flags.h"
#include "data/records/chests/chest_config.h"
#include "engine/core/frame_time.h"
#include "net/api/connection.h"
#include "net/api/session.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_calls.h"
#include "net/store/changes.h"
#include "net/store/operation.h"
#include "net/store/state.h"

namespace net::DataManagerStatic::LostChanges {
namespace {

struct Schedule {
    bool IsDue = false;
    float SettleAt = 0;
};

/// A race keeps its player until the end, and the calls that wait on the device come first.
bool IsDue() {
    return ApiManager::TappedCalls::IsChangeLost() && PlayerData() && !ApiManager::IsNotConnected() &&
           !ApiManager::AreCallsUnderWay() && !LocalDatabaseManager::IsNeedUpdate() && !ConfigData::Flags().IsInMacth;
}

Task<> Settle() {
    Tell(OnSettling, true);
    // The chests that an unanswered claim may have brought are asked for anew, as after a restart.
    Account().Owed.reset();
    co_await CatchUpWithServer();
    Tell(OnSettling, false);
    if (!ApiManager::TappedCalls::IsChangeLost()) Tell(OnSettled);
}

}  // namespace

void SettleWhenPossible() {
    constexpr float SecondsOfCalm = 1;
    constexpr float SecondsBetweenTries = 10;
    auto& schedule = Global<Schedule>();
    const float now = Time::UnscaledNow();
    const bool isDue = IsDue();
    if (!std::exchange(schedule.IsDue, isDue)) schedule.SettleAt = std::max(schedule.SettleAt, now + SecondsOfCalm);
    if (!isDue || now < schedule.SettleAt) return;
    schedule.SettleAt = now + SecondsBetweenTries;
    Settle();
}

}  // namespace net::DataManagerStatic::LostChanges
