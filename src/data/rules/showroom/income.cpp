#include "data/rules/showroom/income.h"

#include "data/config/car_queries.h"
#include "data/config/showroom_queries.h"
#include "data/records/cars/car.h"
#include "data/rules/player/belongings.h"
#include "data/rules/refusal.h"
#include "engine/math/scalar.h"

namespace data::Rules {
namespace {

int OfPeriod(int perHour, const ShowRoomlevel& level) {
    constexpr float minutesAnHour = 60;
    return Math::TruncateToInt(static_cast<float>(perHour) / minutesAnHour * static_cast<float>(level.MaxShowOffTime));
}

const ShowRoomlevel& LevelOfIncome(const ShowRoomData& showRoom, const ShowRoomSlot& slot) {
    return *Found(ConfigData::GetShowRoomLevelConfig(ShowRoomLevelOfIncome(showRoom, slot)));
}

}  // namespace

int ShowRoomCoinPerHour(const CarData& car) {
    return ConfigData::ShowRoom_CoinByCarLevel(car.Level) +
           ConfigData::ShowRoom_CoinByCarQuality(static_cast<int>(car.Quality)) +
           ConfigData::ShowRoom_CoinByCarTier(ConfigData::GetCarById(car.Id)->TierId);
}

int ShowRoomCoinPerPeriod(int coinPerHour, const ShowRoomlevel& level) {
    const int usual = OfPeriod(coinPerHour, level);
    constexpr float percent = 100;
    const float bonus = static_cast<float>(level.IncomeBonusPercent) / percent * static_cast<float>(usual);
    return usual + Math::TruncateToInt(bonus);
}

int ShowRoomGoldPerPeriod(int goldPerHour, const ShowRoomlevel& level) {
    return OfPeriod(goldPerHour, level);
}

int ShowRoomCoinOf(const PlayerData& owner, const ShowRoomData& showRoom, const ShowRoomSlot& slot) {
    const auto car = Found(FindCar(owner, slot.Data->InstanceId));
    return ShowRoomCoinPerPeriod(ShowRoomCoinPerHour(*car), LevelOfIncome(showRoom, slot));
}

int ShowRoomGoldOf(const ShowRoomData& showRoom, const ShowRoomSlot& slot) {
    const int goldPerHour = ConfigData::ShowRoom_GoldByShowRoomLevel(ShowRoomLevelOfIncome(showRoom, slot));
    return ShowRoomGoldPerPeriod(goldPerHour, LevelOfIncome(showRoom, slot));
}

int UnclaimedShowRoomCoin(ShowRoomData& showRoom, const CarData& car, DateTime now) {
    EndShowRoomPeriods(showRoom, now);
    const auto slot = showRoom.ShowRoomCarSlots.Find([&](const auto& each) {
        return each->State == ShowRoomSlotState::Claimable && each->Data && each->Data->InstanceId == car.InstanceID;
    });
    return slot ? ShowRoomCoinPerPeriod(ShowRoomCoinPerHour(car), LevelOfIncome(showRoom, *slot)) : 0;
}

double ShowRoomMinutesLeft(const ShowRoomSlot& slot, const ShowRoomlevel& level, DateTime now) {
    return level.MaxShowOffTime - (now - FromUnixMilliseconds(slot.StartActiveTime)).TotalMinutes();
}

void EndShowRoomPeriods(ShowRoomData& showRoom, DateTime now) {
    const auto level = ConfigData::GetShowRoomLevelConfig(showRoom.Level);
    for (const auto& slot : showRoom.ShowRoomCarSlots) {
        const bool isRunning = level && slot->State == ShowRoomSlotState::Actived;
        if (isRunning && ShowRoomMinutesLeft(*slot, *level, now) <= 0) slot->State = ShowRoomSlotState::Claimable;
    }
}

void BeginShowRoomPeriod(ShowRoomSlot& slot, DateTime now) {
    slot.State = ShowRoomSlotState::Actived;
    slot.StartActiveTime = ToUnixMilliseconds(now);
    slot.LevelsSinceEarned = 0;
}

int ShowRoomLevelOfIncome(const ShowRoomData& showRoom, const ShowRoomSlot& slot) {
    return showRoom.Level - slot.LevelsSinceEarned;
}

std::int64_t ToUnixMilliseconds(DateTime time) {
    return (time - DateTime::UnixEpoch()).Ticks() / TimeSpan::TicksPerMillisecond;
}

DateTime FromUnixMilliseconds(std::int64_t milliseconds) {
    return DateTime::UnixEpoch() + TimeSpan::FromTicks(milliseconds * TimeSpan::TicksPerMillisecond);
}

}  // namespace data::Rules
