#pragma once

#include "data/records/quest/routine_trigger.h"
#include "data/rules/change.h"

/// The shop's free gold: some needs no ad but comes back only after hours, and some is for watched ads.
namespace data::Rules {

bool IsFreeGoldDue(const PlayerData& player, DateTime now);

/// Claims it. The call does not say whether an ad was watched: the gold that needs none comes whenever it is due.
Change GetFreeGold(const Shared<PlayerData>& player, DateTime now);

/// How often the player has claimed it for an ad on that day.
int GoldAdsTaken(const PlayerData& player, DateTime now);

/// From when the next ad can bring gold. That time has passed already while one can.
DateTime NextGoldAdTime(const PlayerData& player, DateTime now);

/// Counts an ad that has made up a shortfall of that currency. A day has only so many.
void TakeAdOffer(GetRoutineTriggerAllResponse& counters, CurrencyId currency, DateTime now);

}  // namespace data::Rules
