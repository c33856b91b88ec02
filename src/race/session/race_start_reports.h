#pragma once

#include "engine/tasks/task.h"
#include "race/layer.h"

/// Tells the player's history, the server and the analytics that a race has begun.
namespace race::RaceStartReports {

/// The stopwatch that matchmaking starts when it leaves for the race.
inline constexpr const char* OnlineLoadingTimer = "LoadingGamePvP";

void RecordLocally();
/// Also gives the race its id. `onlineSlot` is the player's start point in an online race.
void LogAnalytics(int onlineSlot);
/// At the start signal of a campaign stage.
void LogGo();
Task<> SendHistory();

}  // namespace race::RaceStartReports
