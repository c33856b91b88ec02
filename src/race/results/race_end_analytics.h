#pragma once

#include <string_view>

#include "race/results/result_records.h"

/// What analytics hears at the end of a race. A failure is logged and goes no further.
namespace race::RaceEndAnalytics {

void LogEndgameFirebaseEvent(const RaceStandingItemData& playerRow, bool isWin, int stars);
/// For a local race that the player leaves before its finish.
void FirebaseTrack_ReturnMainMenu();

/// When an online race is reported.
void LogEndgamePvPFirebaseEvent(int rankPointAdd);
/// When the player leaves one that goes on.
void LogEndgameSuddenlyPvPFirebaseEvent();
/// When the player's own car has stopped in an online race.
void LogEndgamePvPLocalFirebaseEvent();

/// A tap on the way through the results. The pattern takes the map's number and the stage.
void LogTap(std::string_view pattern);
/// A step of the advert that doubles the rewards.
void LogAdStatus(const String& status);

}  // namespace race::RaceEndAnalytics
