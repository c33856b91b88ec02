#include "data/rules/showroom/exhibits.h"

#include "data/rules/player/belongings.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"

namespace data::Rules {
namespace {

using enum ShowRoomSlotState;

/// The one that earns gold, set up on first need.
Shared<ShowRoomSlot> GoldSlot(ShowRoomData& showRoom, DateTime now) {
    if (const auto slot = FindShowRoomSlot(showRoom, ShowRoomGoldSlotId)) return slot;
    const auto gold =
        New<ShowRoomItemData>({.Type = ShowRoomItemType::Currency, .InstanceId = "Currency", .TimeStartShowOff = now});
    showRoom.ShowRoomCarSlots.Add(New<ShowRoomSlot>({.Id = ShowRoomGoldSlotId, .State = Equiped, .Data = gold}));
    return showRoom.ShowRoomCarSlots.Last();
}

void NoteEarnings(ShowRoomData& showRoom, const String& carId, int coin) {
    auto& all = showRoom.EarnCoinByItems;
    if (!all.Any([&](const auto& each) { return each->InstanceId == carId; }))
        all.Add(New<ShowRoomEarnCoin>({.InstanceId = carId}));
    all.Find([&](const auto& each) { return each->InstanceId == carId; })->EarnCoin += coin;
}

Shared<RewardItem> Money(CurrencyId currency, int amount) {
    return RewardItem::Granted(RewardType::Currency, static_cast<int>(currency), amount);
}

}  // namespace

Change PutOnShow(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, const ShowRoomSlot& request,
                 DateTime now) {
    Change change(player);
    Require(static_cast<bool>(request.Data), ReturnCode::InvalidArguments);
    if (request.Id == ShowRoomGoldSlotId) {
        GoldSlot(*showRoom, now);
        return change;
    }
    const auto& item = *request.Data;
    Require(item.Type == ShowRoomItemType::Car, ReturnCode::InvalidArguments);
    const auto car = Found(FindCar(*player, item.InstanceId));
    const auto slot = FindShowRoomSlot(*showRoom, request.Id);
    Require(static_cast<bool>(slot), ReturnCode::LockedItem);
    const auto standsOn = [&](const auto& each) { return each->Data && each->Data->InstanceId == car->InstanceID; };
    Require(!showRoom->ShowRoomCarSlots.Any(standsOn), ReturnCode::AlreadyExisted);

    EmptyShowRoomSlot(*slot);
    slot->State = Equiped;
    slot->Data = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car,
                                        .InstanceId = car->InstanceID,
                                        .Positon = item.Positon,
                                        .Rotation = item.Rotation,
                                        .TimeStartShowOff = now});
    change.Count(QuestKeyType::CarDisplayShowroom);
    return change;
}

Change TakeOffShow(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                   const CancelShowRoomSlotRequest& request) {
    for (const auto& slot : showRoom->ShowRoomCarSlots) {
        if (HoldsCar(*slot) && request.CancelSlotIds.Contains(slot->Id)) EmptyShowRoomSlot(*slot);
    }
    return Change(player);
}

Change StartShowRoomIncome(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                           const ActiveShowRoomSlotRequest& request, DateTime now) {
    if (request.ActiveSlotIds.Contains(ShowRoomGoldSlotId)) GoldSlot(*showRoom, now);
    const auto waiting = showRoom->ShowRoomCarSlots.Where(
        [&](const auto& slot) { return slot->State == Equiped && request.ActiveSlotIds.Contains(slot->Id); });
    Require(!waiting.IsEmpty(), ReturnCode::NotEquip);
    for (const auto& slot : waiting) BeginShowRoomPeriod(*slot, now);
    return Change(player);
}

Change ClaimShowRoomCoins(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom,
                          const ClaimShowRoomIncomeRequest& request, DateTime now) {
    EndShowRoomPeriods(*showRoom, now);
    const auto due = showRoom->ShowRoomCarSlots.Where([&](const auto& slot) {
        return slot->State == Claimable && HoldsCar(*slot) && request.claimSlotIds.Contains(slot->Id);
    });
    Require(!due.IsEmpty(), ReturnCode::CannotGetReward);

    int sum = 0;
    for (const auto& slot : due) {
        const int coin = ShowRoomCoinOf(*player, *showRoom, *slot);
        NoteEarnings(*showRoom, slot->Data->InstanceId, coin);
        sum += coin;
        BeginShowRoomPeriod(*slot, now);
    }
    Change change(player);
    change.Rewards.Add(Money(CurrencyId::ShowroomMoney, sum));
    return change;
}

Change ClaimShowRoomGold(const Shared<PlayerData>& player, const Shared<ShowRoomData>& showRoom, int slotId,
                         DateTime now) {
    EndShowRoomPeriods(*showRoom, now);
    const auto slot = FindShowRoomSlot(*showRoom, slotId);
    Require(slot && slotId == ShowRoomGoldSlotId && slot->State == Claimable, ReturnCode::CannotGetReward);
    Change change(player);
    change.Rewards.Add(Money(CurrencyId::Gold, ShowRoomGoldOf(*showRoom, *slot)));
    BeginShowRoomPeriod(*slot, now);
    return change;
}

}  // namespace data::Rules
