#pragma once

#include "data/records/enums/tutorial_enums.h"
#include "data/records/player/player_data.h"

/// The player's progress through the tutorials of the menu. Sections count from 1.
namespace data::Rules {

/// The sections before it count as done too.
void CompleteMenuTutorialSection(PlayerData& player, MenuTutorialType type, int section);

/// Completes every section of that tutorial and of the earlier ones. Does nothing once a later one has begun.
void CompleteMenuTutorialsUpTo(PlayerData& player, MenuTutorialType last);

void SkipGarageTutorial(PlayerData& player);

}  // namespace data::Rules
