#pragma once

#include <string_view>

#include "data/records/quest/collection.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "net/layer.h"
#include "services/analytics/analytics_parameter.h"

namespace net::DataManagerStatic {

// What the store tells the analytics and attribution services about the player.

/// The preference with the last stage played.
inline constexpr std::string_view LastStageKey = "LastestStagePlayed";

// The account load runs these three.
void SetFirebaseUserProperties();
/// Also puts the player into the camera test's group, and chooses the camera by it.
void SendFirebaseTrackingAboutPlayerCamera();
/// On the first login of each of the first eight days.
void SendFirebaseTracking_LoginDayAndPlaytime();

// Each is -1 until the first tutorial is done.
/// How many stages have progress.
int GetUserHighestCampaignLevelIndex();
int GetHighestLinearStageIdPlayerEnter();
int GetHighestLinearStageIdPlayerWin();

void UpdateUserProperties_HighestStageFinished();
void UpdateUserProperties_HighestStageEntered();
void UpdateUserProperties_HighestStageWon();
/// All three.
void UpdateHighestStageProperties();
void UpdateUserLevelProperties(int level);

String GetLastStagePlayed();
void UpdateLastStagePlayed(const String& stageId);
/// Rises once a run.
int UpdateAndGetLoginSessionsCounter();

/// Counts an ad that has paid, and reports the milestones that it reaches.
void FirebaseTrackingAdCounter(bool isInter);
void LogAdsImpressionStatus(const String& adType, const String& adStatus, const String& adEventName,
                            const String& adFormat);

// Only online, and when the remote configuration has been fetched.
void Firebase_TrackingAboutRenderOptimizingMode();
void Firebase_TrackingAboutUserDeviceRam();

int GetAbTestCamView();
int GetABTestRamQuality();

// These send after five and after ten frames.
Task<> FirebaseSendEventAsync(std::string eventName);
Task<> AppsFlyerSendEvent(std::string eventName, AttributionValues values = {});

}  // namespace net::DataManagerStatic
