#pragma once

#include "data/records/enums/tutorial_enums.h"
#include "data/records/values/unlock_object.h"
#include "net/http/api_call.h"

/// Tutorial progress, and the menu's locked features.
namespace net::ApiManager {

ApiCall<> SetDoneTutorialFirst(bool skipTutorial);
ApiCall<> SetCompleteMenuTutorial(MenuTutorialType tutorialType, int section);
ApiCall<> SetCompleteAllSectionMenuTutorial(MenuTutorialType tutorialType);
ApiCall<> IgnoreMenuTutorial();
ApiCall<> OnSkipGarageTutorial();
ApiCall<> CompleteGarageTutSection(int garageTutSectionId);

// Unlock states go by the key of their tab.

ApiCall<Dictionary<String, Shared<UnlockObject>>> GetUnlockStatus();
ApiCall<Dictionary<String, Shared<UnlockObject>>> UpdateUnlockTabs();
ApiCall<Shared<UnlockObject>> UnlockTabAnim(String key);

}  // namespace net::ApiManager
