#pragma once

#include <cstdint>

#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/core/date_time.h"

/// What a showroom earns. The screens count it up, and the server pays it.
namespace data::Rules {

/// In showroom money.
int ShowRoomCoinPerHour(const CarData& car);

// For a whole period of the level's length. Cars get the level's bonus on top; gold has none.

int ShowRoomCoinPerPeriod(int coinPerHour, const ShowRoomlevel& level);
int ShowRoomGoldPerPeriod(int goldPerHour, const ShowRoomlevel& level);

// What a slot earns in a whole period, by the car that stands there or in gold.

int ShowRoomCoinOf(const PlayerData& owner, const ShowRoomData& showRoom, const ShowRoomSlot& slot);
int ShowRoomGoldOf(const ShowRoomData& showRoom, const ShowRoomSlot& slot);

/// What the car's slot has earned and nobody has claimed, whether or not the owner still has the car.
int UnclaimedShowRoomCoin(ShowRoomData& showRoom, const CarData& car, DateTime now);

/// How many minutes are left of the slot's running period; 0 or less once it is over.
double ShowRoomMinutesLeft(const ShowRoomSlot& slot, const ShowRoomlevel& level, DateTime now);

void BeginShowRoomPeriod(ShowRoomSlot& slot, DateTime now);

/// By which the slot is paid. Income that waits keeps the level at which it was earned.
int ShowRoomLevelOfIncome(const ShowRoomData& showRoom, const ShowRoomSlot& slot);

/// Marks the slots whose period is over: their income waits to be collected.
void EndShowRoomPeriods(ShowRoomData& showRoom, DateTime now);

// How showrooms note a time.

std::int64_t ToUnixMilliseconds(DateTime time);
DateTime FromUnixMilliseconds(std::int64_t milliseconds);

}  // namespace data::Rules
