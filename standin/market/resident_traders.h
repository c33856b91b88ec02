#pragma once

#include "data/records/roots/scheduler_config.h"
#include "standin/database.h"

/// The residents' part in the players' market. They trade by everybody's rules.
namespace standin::ResidentTraders {

/// Does what they have done since the last call: they fill their slots again, buy from each other now and then, and
/// take whatever a player has offered for some minutes as cheaply as any of them would. Nothing without residents.
void CatchUp(Database& store, const SchedulerConfig& plan);

}  // namespace standin::ResidentTraders
