#pragma once

#include "data/records/campaign/tutorial.h"
#include "data/records/values/reward_item.h"

namespace data::ConfigData {

// The race tutorials, counted from 1. A failure logs an error and gives nothing, or the fallback that is named.

Shared<TutorialConfig> GetTutotialConfig();
Shared<TutorialConfig> GetSecondTutotialConfig();
Shared<TutorialConfig> GetTutotialConfigByIndex(int index);
/// Falls back to the first track.
String GetTutorialMapName(int index);
/// Copies of the first tutorial's rewards. Falls back to 500 cash and 50 experience.
List<Shared<RewardItem>> GetTutorialRewardItems();

int GetGarageTutorialSectionAmount();
List<Shared<RewardItem>> GetGarageTutorialRewardBySection(int section);
/// A new list.
List<Shared<RewardItem>> GetGarageTutorialRewardAll();

List<Shared<MainMenuTutorial>> GetMainMenuTutorials();
/// The menu tutorial that starts at that level or stage, if any.
Shared<MainMenuTutorial> TryGetMainMenuTutorial(int stage);

}  // namespace data::ConfigData
