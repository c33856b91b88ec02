#pragma once

#include <utility>

#include "data/records/enums/tutorial_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/race/race_result.h"
#include "data/records/values/unlock_object.h"
#include "net/http/api_call.h"

namespace net::DataManagerStatic {

// Progress through the tutorials, and the menu's features that unlock on the way.

/// Grants the first tutorial's rewards, unless it was skipped.
ApiCall<> SetDoneFirstTutorial(bool skipTutorial, bool saveUserData);

// Progress in the menu's tutorials only grows.
/// Sections count from 1, and the earlier ones are done too.
ApiCall<> SetCompleteMenuTutorial(MenuTutorialType tutorialType, int section, bool saveUserData);
/// Also completes every earlier tutorial.
ApiCall<> SetCompleteAllSectionMenuTutorial(MenuTutorialType tutorialType, bool saveUserData);
/// Ten frames later, completes the tutorial that belongs to the stage which the race has passed.
Task<> HandleSetCompleteAllSectionMenuTutorial(Shared<UpdateRaceResultRequest> request);

ApiCall<> OnSkipGarageTutorial();
ApiCall<> OnCompleteGarageTutorialSection(int section);
void RewardGarageTut(int section);

/// By the key of a feature, such as "Garage".
using UnlockStates = Dictionary<String, Shared<UnlockObject>>;

UnlockStates UnlockStatus();
/// Whether the design has a rule for the feature, and the player's state of it, if any.
std::pair<bool, Shared<UnlockObject>> GetUnlockObject(const String& key);
ApiCall<UnlockStates> GetUnlockStatusAsync();
/// Has the states worked out anew.
ApiCall<UnlockStates> UpdateUnlockTabs();
/// Records that the feature's unlock animation has been shown.
ApiCall<Shared<UnlockObject>> UnlockTabAnim(String key);

}  // namespace net::DataManagerStatic
