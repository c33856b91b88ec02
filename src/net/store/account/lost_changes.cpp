#include "net/store/account/lost_changes.h"

#include <algorithm>
#include <utility>

#include "data/config/game_flags.h"
#include "data/records/chests/chest_config.h"
#include "engine/core/frame_time.h"
#include "net/api/account_changes.h"
#include "net/api/connection.h"
#include "net/api/profile_calls.h"
#include "net/api/session.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_calls.h"
#include "net/store/changes.h"
#include "net/store/economy/won_chests.h"
#include "net/store/operation.h"
#include "net/store/state.h"
#include "services/cache/garage_tutorial_data.h"

namespace net::DataManagerStatic::LostChanges {
namespace {

constexpr float SecondsOfCalm = 1;
constexpr float SecondsBetweenTries = 10;
constexpr float MostSecondsBetweenTries = 60;
constexpr float MostSecondsWithoutDoubt = 3600;  ///< When the server's player is known, and something beside it is not.
constexpr float SecondsBetweenQuestions = 20;

struct Schedule {
    bool IsDue = false;
    bool IsInDoubt = false;
    float SettleAt = 0;
    float Pause = SecondsBetweenTries;  ///< Grows while the server does not give all that it has of the player.
    float AskAt = 0;
    bool HasReturned = false;  ///< From a pause, during which another device may have played.
};

/// Also ends when the account changes meanwhile.
struct Settling {
    Settling() { Tell(OnSettling, true); }
    ~Settling() { Tell(OnSettling, false); }
    Settling(const Settling&) = delete;
};

bool IsCalm() {
    return PlayerData() && !ApiManager::IsNotConnected() && !ApiManager::AreCallsUnderWay() && !IsPlayerKept();
}

Task<> Settle() {
    // Without a cover, since a server that does not know the account refuses this again and again.
    if (!ApiManager::CheckAccessToken2()) co_await ApiManager::GetAccessToken();
    if (!ApiManager::CheckAccessToken2()) co_return;

    // The chests that an unanswered claim may have brought are asked for too.
    AskForExpectedChests();
    {
        const Settling settling;
        co_await CatchUpWithServer();
    }
    if (ApiManager::TappedCalls::IsChangeLost()) co_return;
    if (!Account().IsIncomplete) Global<Schedule>() = {};
    Tell(OnSettled);
}

/// The reply to any call shows whether the account has changed without the device. Who makes none asks now and then.
void AskForNews(Schedule& schedule, float now) {
    const bool isDue = ApiManager::AccountChanges::IsNewsOlderThan(schedule.HasReturned ? 0 : SecondsBetweenQuestions);
    if (!isDue || now < schedule.AskAt) return;
    schedule.HasReturned = false;
    schedule.AskAt = now + SecondsBetweenQuestions;
    ApiManager::GetCurrentExpFromServer();
}

}  // namespace

void SettleWhenPossible() {
    auto& schedule = Global<Schedule>();
    const float now = Time::UnscaledNow();
    // The calls that wait on the device come first.
    const bool isCalm = IsCalm() && !LocalDatabaseManager::IsNeedUpdate();
    const bool isInDoubt = ApiManager::TappedCalls::IsChangeLost();
    const bool isDue = isCalm && (isInDoubt || Account().IsIncomplete);
    if (isCalm && !isInDoubt) AskForNews(schedule, now);
    if (!std::exchange(schedule.IsInDoubt, isInDoubt) && isInDoubt) {
        schedule.SettleAt = now + SecondsOfCalm;  // It does not wait for what never comes.
        schedule.Pause = SecondsBetweenTries;
    }
    if (!std::exchange(schedule.IsDue, isDue)) schedule.SettleAt = std::max(schedule.SettleAt, now + SecondsOfCalm);
    if (!isDue || now < schedule.SettleAt) return;
    schedule.SettleAt = now + schedule.Pause;
    schedule.Pause = std::min(2 * schedule.Pause, isInDoubt ? MostSecondsBetweenTries : MostSecondsWithoutDoubt);
    Settle();
}

bool IsPlayerKept() {
    return ConfigData::Flags().IsInMacth || GarageTutorialData::Current().IsInTutorial;
}

void NoteReturn() {
    auto& schedule = Global<Schedule>();
    schedule.HasReturned = true;
    schedule.AskAt = 0;
}

}  // namespace net::DataManagerStatic::LostChanges
