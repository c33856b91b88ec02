#include "data/rules/showroom/purchases.h"

#include <string>
#include <utility>

#include "data/config/showroom_queries.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"

namespace data::Rules {

Change SelectShowRoomSex(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                         const SelectShowRoomSexRequest& request) {
    auto& character = showRoom->CharacterData;
    Require(request.sexType == SexType::Male || request.sexType == SexType::Female, ReturnCode::InvalidArguments);
    Require(!character || character->SexType != request.sexType, ReturnCode::AlreadyExisted);

    Change change(player);
    if (!showRoom->FirstTimeEnter) change.Pay(*ConfigData::GetShowRoomConfig()->ChangeCharacterPrice, "");
    showRoom->FirstTimeEnter = false;
    character = New<ShowRoomCharacterData>({request.sexType});
    return change;
}

Change UnlockShowRoomSlot(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                          const UnlockSlotRequest& request) {
    const int level = LevelOfShowRoomSlot(request.SlotID);
    Require(level >= 0 && level <= showRoom->Level, ReturnCode::LockedItem);
    Require(!FindShowRoomSlot(*showRoom, request.SlotID), ReturnCode::AlreadyExisted);

    Change change(player);
    change.PayShowRoomMoney(ConfigData::GetShowRoomLevelConfig(level)->UnlockSlotPrice,
                            std::to_string(request.SlotID + 1));
    showRoom->ShowRoomCarSlots.Add(New<ShowRoomSlot>({.Id = request.SlotID, .State = ShowRoomSlotState::Unlocked}));
    return change;
}

Change UpgradeShowRoomLevel(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, DateTime now) {
    const int next = showRoom->Level + 1;
    Require(ConfigData::GetShowRoomConfig()->ShowRoomlevels.HasIndex(next), ReturnCode::MaxUpgrade);
    Require(!ConfigData::HaveShowRoomFloorUpgrade(showRoom), ReturnCode::NotEnoughCondition);

    Change change(player);
    change.PayShowRoomMoney(ConfigData::GetShowRoomLevelConfig(showRoom->Level)->UpdatePrice, std::to_string(next + 1));
    EndShowRoomPeriods(*showRoom, now);
    showRoom->Level = next;
    for (const auto& slot : showRoom->ShowRoomCarSlots) {
        if (slot->State == ShowRoomSlotState::Claimable) ++slot->LevelsSinceEarned;
    }
    return change;
}

Change UpgradeShowRoomFloor(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom) {
    Require(ConfigData::HaveShowRoomFloorUpgrade(showRoom), ReturnCode::NotEnoughCondition);
    Change change(player);
    change.PayShowRoomMoney(ConfigData::GetShowRoomFloorConfig(showRoom->Level)->UnlockPrice,
                            std::to_string(showRoom->ShowRoomFloor + 2));
    ++showRoom->ShowRoomFloor;
    return change;
}

Change OpenShowroomChest(const Shared<PlayerData>& player, const OpenChestRequestData& request) {
    const auto offer = Found(
        ConfigData::GetShowroomChestConfig().Find([&](const auto& each) { return each->ChestId == request.ChestId; }));
    Require(request.ChestAmount == 1, ReturnCode::AmountOutOfBounds);
    Change change(player);
    change.PayShowRoomMoney(offer->ChestPrice, offer->ChestId);
    change.Count(QuestKeyType::OpenChest);
    return change;
}

}  // namespace data::Rules
