/*
 * Turns the player's state, the preferences and the remote configuration into user properties and
 * events for the analytics services. The property setters read the store's player when they are
 * called, so they send what it holds at that moment. The stage entered and the stage won come from
 * one scan of the race history, while the stage finished comes from the campaign's progress. Two
 * counts are also kept here: login sessions in a preference, guarded by a flag of the run, and ads
 * in the profile record. The two coroutines at the end wait some frames before they send.
 */
#include "net/store/account/player_analytics.h"

#include <cmath>
#include <string>
#include <utility>

#include "common/loops/time_manager.h"
#include "data/config/config_store.h"
#include "data/records/player/profile.h"
#include "engine/core/log.h"
#include "engine/platform/device.h"
#include "engine/platform/preferences.h"
#include "engine/tasks/wait.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "net/store/state.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/tracking.h"
#include "services/remote/remote_config.h"
#include "services/user/user_data.h"

namespace net::DataManagerStatic {
namespace {

constexpr std::string_view LoginSessionKey = "login_session";
// Counts the days on which the player logged in, not calendar days. As the number sent is one less
// than the count, the reports run from 0 to 7.
constexpr int ReportedLoginDays = 8;

void SetNumberProperty(std::string_view name, int value) {
    FirebaseManager::SetUserProperty(name, std::to_string(value));
}

// Also false while no player is loaded, so the stage numbers below are -1 in both cases.
bool IsPastFirstTutorial() {
    return PlayerData() && PlayerData()->HasCompletedTutorialOne;
}

/// The stage of the last race in the history whose map and stage are both at least the number of maps reached.
int LatestFrontStage(bool onlyWins) {
    if (!IsPastFirstTutorial()) return -1;
    // From here on 0 means that the tutorial is done but no stage was found, which keeps it apart
    // from the -1 above.
    if (CampaignProcess().IsNull()) return 0;

    const int maps = CampaignProcess().Count();
    int latest = 0;
    for (const auto& race : PlayerData()->RaceHistory) {
        const auto parts = Strings::Split(race.Key, "-");
        // Keys have the form map-stage, such as "3-12"; one that does not split into two parts is
        // passed over. For wins, so is a race with any result other than "Win".
        if (parts.size() != 2 || (onlyWins && race.Value != "Win")) continue;

        const auto map = ParseNumber<int>(parts[0]);
        const auto stage = ParseNumber<int>(parts[1]);
        if (!map || !stage) break;
        if (*map >= maps && *stage >= maps) latest = *stage;
    }
    return latest;
}

// The number becomes part of the event's name and is no parameter: "ad_inter_" with 5 is sent as
// "ad_inter_5".
void ReportNumbered(std::string_view prefix, int number) {
    FirebaseManager::LogFirebaseAndAppsflyerEvent(fmt::format("{}{}", prefix, number));
}

// One count can report several milestones, since each one that divides it is sent. The count must
// be above 0, because 0 is divisible by them all.
void ReportMultiples(std::string_view prefix, int count, std::initializer_list<int> milestones) {
    for (const int milestone : milestones) {
        if (count % milestone == 0) ReportNumbered(prefix, milestone);
    }
}

const ABTestRemoteConfig& AbTests() {
    return FirebaseManager::Remote().UserRemoteConfig;
}

// Both conditions are needed before a value of the tests is reported as the player's; otherwise a
// property could be set from values that were not fetched.
bool HasFreshAbTests() {
    return !ConfigData::NoInternet() && FirebaseManager::IsRemoteConfigFetchSuccess();
}

}  // namespace

void SetFirebaseUserProperties() {
    if (!PlayerData()) return;
    // An error ends the remaining updates but not the caller's work. Properties sent before it
    // stay set, and as the login counter comes last, a failure above it also leaves the session
    // uncounted by this call.
    try {
        FirebaseManager::SetUserProperty("account_id", AccountID());
        SetNumberProperty("day_play", PlayerData()->LoginDayHistory.Count());
        FirebaseManager::SetUserProperty("data_version", ConfigData::GetDataVersion());
        UpdateUserProperties_HighestStageFinished();
        UpdateUserProperties_HighestStageEntered();
        UpdateUserProperties_HighestStageWon();
        FirebaseManager::SetUserProperty("latest_stage_id", GetLastStagePlayed());
        SetNumberProperty("user_type", PlayerData()->UserType);
        SetNumberProperty("login_session", UpdateAndGetLoginSessionsCounter());
    } catch (const Error& error) {
        Log::Error("SetFirebaseProperties error{}", error.what());
    }
}

void SendFirebaseTrackingAboutPlayerCamera() {
    const int variant = AbTests().PlayerCameraMode;
    // Runs only while the device has no camera preference yet. With variant 0, which is outside
    // the test, the camera is then put to mode 1 once, and later runs leave the mode as it is.
    if (!Preferences::HasKey(RemoteKey::CameraMode)) {
        Preferences::SetInt(RemoteKey::CameraMode, variant);
        if (variant == 0) UserData::SetCameraMode(1);
    }
    Log::Info("REMOTE CONFIG CAM MODE: {}", variant);

    UserData::SetAbTestCameraState(variant != 0);
    // Inside the test the mode is set again on each call: variant 1 gives mode 0 and version 1,
    // and any other variant except 0 gives mode 1 and version 2. Variant 0 is reported as version
    // 2 too.
    if (variant != 0) UserData::SetCameraMode(variant == 1 ? 0 : 1);
    SetNumberProperty("camera_version", variant == 1 ? 1 : 2);
}

void SendFirebaseTracking_LoginDayAndPlaytime() {
    if (ConfigData::NoInternet() || !PlayerData() || !PlayerData()->IsLoginInNewDay) return;
    const auto days = PlayerData()->LoginDayHistory;
    if (days.IsEmpty() || days.Count() > ReportedLoginDays) return;

    ReportNumbered(FirebaseManager::EventName::DAY_PLAY, days.Count() - 1);
    // Compares dates and not hours, so a login shortly after midnight is already a day apart. A
    // player who first came on the 1st and logs in for the third time on the 8th reports 2 as the
    // day of play and 7 as the comeback.
    const int apart = std::abs((Device::LocalNow().Date() - days.First().Date()).Days());
    if (days.Count() > 1 && (apart == 1 || apart == 7))
        ReportNumbered(FirebaseManager::EventName::USER_COMEBACK_DAY, apart);
}

int GetUserHighestCampaignLevelIndex() {
    return IsPastFirstTutorial() ? GetRaceLevelIndex(CampaignProcess().Count(), 0) : -1;
}

int GetHighestLinearStageIdPlayerEnter() {
    return LatestFrontStage(false);
}

int GetHighestLinearStageIdPlayerWin() {
    return LatestFrontStage(true);
}

void UpdateUserProperties_HighestStageFinished() {
    SetNumberProperty("highest_linear_stage_id", GetUserHighestCampaignLevelIndex());
}

void UpdateUserProperties_HighestStageEntered() {
    SetNumberProperty("highest_stage_id_start", GetHighestLinearStageIdPlayerEnter());
}

void UpdateUserProperties_HighestStageWon() {
    SetNumberProperty("highest_stage_id_win", GetHighestLinearStageIdPlayerWin());
}

void UpdateHighestStageProperties() {
    UpdateUserProperties_HighestStageWon();
    UpdateUserProperties_HighestStageEntered();
    UpdateUserProperties_HighestStageFinished();
}

void UpdateUserLevelProperties(int level) {
    SetNumberProperty("level", level);
}

// The race history has precedence. The preference serves only while no player is loaded or the
// history is empty, and the text is what is sent when that has no entry either.
String GetLastStagePlayed() {
    if (PlayerData() && !PlayerData()->RaceHistory.IsEmpty()) return PlayerData()->RaceHistory.Last().Key;
    return Preferences::GetString(LastStageKey, "Old Account or Not played yet");
}

void UpdateLastStagePlayed(const String& stageId) {
    Preferences::SetString(LastStageKey, stageId);
    FirebaseManager::SetUserProperty("latest_stage_id", stageId);
}

int UpdateAndGetLoginSessionsCounter() {
    // The exchange returns the old flag and sets it in one step, so only the first call of a run
    // adds one. With 4 stored, the first call stores and returns 5, and a second call returns 5
    // again.
    const bool isCounted = std::exchange(ThisRun().LoggedIn, true);
    const int logins = Preferences::GetInt(LoginSessionKey) + (isCounted ? 0 : 1);
    Preferences::SetInt(LoginSessionKey, logins);
    return logins;
}

void FirebaseTrackingAdCounter(bool isInter) {
    const auto profile = Account().profileResponseData;
    if (!profile) return;

    // Raises the count in the store's own profile record, and must come before the sum below,
    // which includes this ad. If an interstitial brings the counts to 5 and 5, "ad_inter_5" is
    // sent, and the sum of 10 sends "ad_impression_" with 2, 5 and 10.
    const int ofThisKind = ++(isInter ? profile->adInterCount : profile->adRewardCount);
    ReportMultiples(isInter ? "ad_inter_" : "ad_reward_", ofThisKind, {5, 10, 15, 20});
    ReportMultiples("ad_impression_", profile->adInterCount + profile->adRewardCount,
                    {2, 3, 4, 5, 6, 7, 8, 9, 10, 15, 20});
}

void LogAdsImpressionStatus(const String& adType, const String& adStatus, const String& adEventName,
                            const String& adFormat) {
    // The strings are captured by value, because the main thread may run this after the caller's
    // own are gone.
    TimeManager::ExecuteOnMainThread(
        [=] { FirebaseManager::LogTrackingAdsImpressionStatus(adType, adStatus, adEventName, adFormat); });
}

void Firebase_TrackingAboutRenderOptimizingMode() {
    if (!HasFreshAbTests()) return;
    // The sign is ignored: 1 and -1 both count as enabled, and any other value as disabled.
    FirebaseManager::SetUserProperty("render_scale_obtion",
                                     std::abs(AbTests().RenderScaleOnOff) == 1 ? "Enable" : "Disable");
}

void Firebase_TrackingAboutUserDeviceRam() {
    if (HasFreshAbTests()) SetNumberProperty("user_device_ram", AbTests().RamQuality);
}

int GetAbTestCamView() {
    FirebaseManager::GetRemoteConfigIntValue(RemoteKey::CameraMode);  // Refreshes the preference.
    return AbTests().PlayerCameraMode;
}

int GetABTestRamQuality() {
    return FirebaseManager::GetRemoteConfigIntValue(RemoteKey::RamQuality);
}

// The name is taken by value so that the coroutine owns it during the wait; a reference could
// outlive the caller's string. The same holds for the sender below.
Task<> FirebaseSendEventAsync(std::string eventName) {
    co_await WaitFrames(5);
    FirebaseManager::FirebaseLogEventWithoutParam(eventName);
}

Task<> AppsFlyerSendEvent(std::string eventName, AttributionValues values) {
    co_await WaitFrames(10);
    FirebaseManager::AppsflyerLogEvent(eventName, values);
}

}  // namespace net::DataManagerStatic
