#include "data/rules/showroom/points.h"

#include <algorithm>

#include "data/config/showroom_queries.h"

namespace data::Rules {

int ShowRoomLevelPoint(int level) {
    const auto& levels = ConfigData::GetShowRoomConfig()->ShowRoomlevels;
    int points = 0;
    for (int passed = 0; passed < std::min(level, levels.Count()); ++passed) {
        points += levels[passed]->BaseDecorationPoint;
    }
    return points;
}

int ShowRoomCarPoint(const List<Shared<ShowRoomSlot>>& slots, const List<Shared<CarData>>& ownerCars) {
    int points = 0;
    for (const auto& slot : slots) {
        if (slot->Id < 0 || slot->State < ShowRoomSlotState::Equiped || !slot->Data) continue;
        const auto car = ownerCars.Find([&](const auto& owned) { return owned->InstanceID == slot->Data->InstanceId; });
        if (car) points += ConfigData::ShowRoom_GetCarDecoPoint(car);
    }
    return points;
}

}  // namespace data::Rules
