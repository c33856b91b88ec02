/*
 * Passes tutorial steps and profile screen actions to the analytics functions, and turns a
 * standard exception into a log entry so that play goes on.
 */
#include "services/analytics/step_tracking.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "services/analytics/analytics.h"
#include "services/analytics/tracking.h"

namespace data::QuorUtils {

DESCRIBE_ENUM(GamePlayTutStep, skip_tut, None, PromptSwipteHand, PromptGuideline, PromptNitro, PromptQuickNitro,
              PromptItemBox, PromtUseItem, PromptDodgeRocket, PromptFullQuickNitro, Final, RewardCarPopup,
              PressRecieveCarBtn, ReceivedRewardCar, Press1stPlayBtn, Press2ndPlayBtn, FirstLevelLoaded);

void LogGamePlayTut(GamePlayTutStep step) {
    try {
        // PromptNitro goes out as 3 with its name, and skip_tut as -1. An enumerator put in the
        // middle would shift the numbers of those after it.
        services::FirebaseManager::LogTrackingGameplayTutorial(static_cast<int>(step), EnumName(step));
    } catch (const std::exception& error) {
        Log::Error("Theres error, but been try catch {}", error.what());
    }
}

void LogFirebaseProfileSafe(const String& content) {
    try {
        services::FirebaseManager::FirebaseUITrackingLog("ui_profile", content);
    } catch (const std::exception& error) {
        Log::Warning("{}", error.what());
    }
}

}  // namespace data::QuorUtils
