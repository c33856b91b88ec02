// The showrooms: slots, income, upgrades, visits and the shop.

#include <algorithm>

#include "data/config/car_queries.h"
#include "data/config/showroom_queries.h"
#include "data/records/cars/car.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/showroom/showroom_income.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/showroom/exhibits.h"
#include "data/rules/showroom/income.h"
#include "data/rules/showroom/purchases.h"
#include "data/rules/showroom/slots.h"
#include "data/rules/showroom/visits.h"
#include "standin/routes/routes.h"
#include "standin/showroom/guest_book.h"
#include "standin/showroom/ranking.h"
#include "standin/showroom/showrooms.h"

namespace standin {
namespace {

using enum ShowRoomSlotState;

constexpr int VisitorsPart = 10;  ///< One in so many of what a car earns.

ShowRoomlevel& LevelOf(const ShowRoomData& showRoom) {
    return *Found(ConfigData::GetShowRoomLevelConfig(showRoom.Level));
}

// What the showroom has

Shared<Bytes> GetShowRoom(Call& call, const GetShowRoomDataRequest& request) {
    if (request.AccountID == call.Caller->Id()) return Wire(New<GetShowRoomDataReponse>({ShowRooms::Of(*call.Caller)}));
    const auto owner = Found(call.Store.Load(request.AccountID.Str()));
    return Wire(New<GetShowRoomDataReponse>({ShowRooms::AsOthersSee(*owner)}));
}

Shared<Bytes> GetCharacter(Call& call, const GetShowRoomCharacterDataRequest& request) {
    const auto owner = Found(call.Store.Load(request.AccountID.Str()));
    return Wire(New<GetShowRoomCharacterDataReponse>({ShowRooms::Of(*owner)->CharacterData}));
}

Shared<Bytes> ChooseCharacter(Account& account, const SelectShowRoomSexRequest& request) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::SelectShowRoomSex(account.Player, showRoom, request));
    return Wire(New<SelectShowRoomSexReponse>({showRoom->CharacterData}));
}

// Slots

Shared<Bytes> SaveItem(Account& account, const ShowRoomSlot& request) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::PutOnShow(account.Player, showRoom, request, DateTime::UtcNow()));
    return Wire(New<GetShowRoomDataReponse>({showRoom}));
}

Shared<Bytes> TakeCarsOff(Account& account, const CancelShowRoomSlotRequest& request) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::TakeOffShow(account.Player, showRoom, request));
    return Wire(New<CancelShowRoomSlotResponse>({showRoom->ShowRoomCarSlots}));
}

Shared<Bytes> BuySlot(Account& account, const UnlockSlotRequest& request) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::UnlockShowRoomSlot(account.Player, showRoom, request));
    return Wire(New<UnlockSlotReponse>({showRoom->ShowRoomCarSlots}));
}

Shared<Bytes> UpgradeLevel(Account& account) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::UpgradeShowRoomLevel(account.Player, showRoom, DateTime::UtcNow()));
    return Wire(New<UpgradeShowRoomLevelResponse>({showRoom}));
}

Shared<Bytes> BuyFloor(Account& account) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::UpgradeShowRoomFloor(account.Player, showRoom));
    return Wire(New<UpgradeShowRoomLevelResponse>({showRoom}));
}

// Income

Shared<Bytes> Activate(Account& account, const ActiveShowRoomSlotRequest& request) {
    const auto showRoom = ShowRooms::Of(account);
    account.Keep(Rules::StartShowRoomIncome(account.Player, showRoom, request, DateTime::UtcNow()));
    return Wire(New<ActiveShowRoomSlotResponse>({showRoom->ShowRoomCarSlots}));
}

/// Tells what the slots have earned so far.
Shared<Bytes> GetIncome(Account& account) {
    const auto showRoom = ShowRooms::Of(account);
    const auto& level = LevelOf(*showRoom);
    const auto reply = New<GetShowRoomIncomeReponse>();
    for (const auto& slot : showRoom->ShowRoomCarSlots) {
        if (slot->State < Actived) continue;
        const double left = Rules::ShowRoomMinutesLeft(*slot, level, DateTime::UtcNow()) / level.MaxShowOffTime;
        const double share = slot->State == Claimable ? 1 : std::clamp(1 - left, 0.0, 1.0);
        const auto sofar = [&](int whole) { return static_cast<std::int64_t>(whole * share); };
        reply->IncomeSlotDatas.Add(
            Rules::HoldsCar(*slot)
                ? New<IncomeSlotData>(
                      {.SlotId = slot->Id,
                       .ShowRoomMoney = sofar(Rules::ShowRoomCoinOf(*account.Player, *showRoom, *slot))})
                : New<IncomeSlotData>({.SlotId = slot->Id, .Gold = sofar(Rules::ShowRoomGoldOf(*showRoom, *slot))}));
    }
    return Wire(reply);
}

Shared<Bytes> ClaimCoins(Account& account, const ClaimShowRoomIncomeRequest& request) {
    const auto showRoom = ShowRooms::Of(account);
    const auto claim = account.Keep(Rules::ClaimShowRoomCoins(account.Player, showRoom, request, DateTime::UtcNow()));
    const auto income =
        New<IncomeSlotData>({.SlotId = request.claimSlotIds.First(), .ShowRoomMoney = claim.Rewards.First()->Quantity});
    return Wire(New<ClaimShowRoomIncomeResponse>({income, showRoom}));
}

Shared<Bytes> ClaimGold(Account& account, const int& slotId) {
    const auto showRoom = ShowRooms::Of(account);
    const auto claim = account.Keep(Rules::ClaimShowRoomGold(account.Player, showRoom, slotId, DateTime::UtcNow()));
    const auto income = New<IncomeSlotData>({.SlotId = slotId, .Gold = claim.Rewards.First()->Quantity});
    return Wire(New<ClaimShowRoomIncomeResponse>({income, showRoom}));
}

// Others

/// A part of what the owner's cars earn, which costs the owner nothing.
Shared<Bytes> CollectAsVisitor(Call& call, const String& ownerId) {
    const auto own = ShowRooms::Of(*call.Caller);
    const auto owner = ownerId == call.Caller->Id() ? nullptr : call.Store.Load(ownerId.Str());
    const auto visited = ShowRooms::Of(*Found(owner));
    Require(own->ShowRoomCarSlots.Any([](const auto& slot) { return slot->State > Unlocked; }), ReturnCode::NotEquip);

    auto& times = own->ReceiveIncomeOtherTimes;
    const auto now = DateTime::UtcNow();
    const auto turn = Rules::CheckVisitorsTurn(times, ownerId, LevelOf(*own).MaxReceiveTimeOnceDay, now);
    Require(turn.Reached != Rules::VisitorsTurn::Limit::ShowRoom, ReturnCode::NotFound);
    Require(turn.Reached == Rules::VisitorsTurn::Limit::None, ReturnCode::LimitReceivedPerDay);

    const int coin = visited->ShowRoomCarSlots.Sum([&](const auto& slot) {
        const bool isEarning = slot->State > Equiped && Rules::HoldsCar(*slot);
        return isEarning ? Rules::ShowRoomCoinOf(*owner->Player, *visited, *slot) / VisitorsPart : 0;
    });
    Require(coin > 0, ReturnCode::NotEnoughCondition);
    call.Caller->Player->ShowRoomMoney += coin;
    const auto isOld = [&](const auto& each) {
        return Rules::FromUnixMilliseconds(each->TimeReceive).Date() != now.Date();
    };
    times.RemoveAll(isOld);
    times.Add(New<ReceiveIncomeTime>({ownerId, Rules::ToUnixMilliseconds(now)}));
    return Wire(New<ReceiveShowRoomIncomeReponse>({New<IncomeSlotData>({.ShowRoomMoney = coin})}));
}

Shared<Bytes> GetVisitors(Call& call) {
    return Wire(New<GetShowRoomVisitHistoryReponse>({GuestBook::Of(call.Store, call.Caller->Id().Str())}));
}

Shared<Bytes> GetRanks(Call& call) {
    return Wire(New<GetShowRoomRankReponse>(ShowRoomRanking::Best(call.Store, *call.Caller)));
}

Shared<Bytes> GetFriends(Call& call) {
    return Wire(New<GetFriendShowRoomResponse>({ShowRoomRanking::FriendsOf(call.Store, *call.Caller)}));
}

/// These count towards no guarantee.
Shared<Bytes> BuyChest(Account& account, const OpenChestRequestData& request) {
    account.Keep(Rules::OpenShowroomChest(account.Player, request));
    const auto offer =
        ConfigData::GetShowroomChestConfig().Find([&](const auto& each) { return each->ChestId == request.ChestId; });
    const auto rewards = Rules::GenerateChestRewards(
        *account.Player, {.ChestAmount = offer->ItemQuantity, .ChestId = offer->ChestId}, account.Id());
    account.GrantContents(rewards);
    return Wire(New<OpenChestResponseData>({rewards}));
}

// For developers

/// Ends every running period now. Claiming is left to the player.
Shared<Bytes> EndPeriods(Account& account) {
    const auto showRoom = ShowRooms::Of(account);
    for (const auto& slot : showRoom->ShowRoomCarSlots) {
        if (slot->State == Actived) slot->State = Claimable;
    }
    return Wire(New<GetShowRoomDataReponse>({showRoom}));
}

void Clear(Account& account) {
    account.ShowRoom = nullptr;
}

}  // namespace

Routes ShowRoomRoutes() {
    const auto read = [](std::string_view path, auto function) {
        return On(path, function, Access::Player, ReplyForm::Fresh);
    };
    return {
        read(ApiList::GetShowRoomData, GetShowRoom),
        read(ApiList::GetShowRoomCharacterData, GetCharacter),
        read(ApiList::GetShowroomIncome, GetIncome),
        read(ApiList::GetShowRoomVisitors, GetVisitors),
        read(ApiList::GetShowRoomRanks, GetRanks),
        read(ApiList::GetFriendShowRoomData, GetFriends),
        On(ApiList::SelectShowRoomSex, ChooseCharacter),
        On(ApiList::SaveShowRoomItemData, SaveItem),
        On(ApiList::CancelShowRoomSlot, TakeCarsOff),
        On(ApiList::UnlockShowRoomSlot, BuySlot),
        On(ApiList::UpgradeShowRoomLevel, UpgradeLevel),
        On(ApiList::UpgradeShowRoomFloor, BuyFloor),
        On(ApiList::ActiveShowRoomSlot, Activate),
        On(ApiList::ClaimShowRoomCoinIncome, ClaimCoins),
        On(ApiList::ClaimShowRoomGoldIncome, ClaimGold),
        On(ApiList::ReceiveIncomeOtherShowRoom, CollectAsVisitor),
        On(ApiList::OpenShowroomChest, BuyChest),
        On(ApiList::FastClaimShowRoomItemData, EndPeriods, Access::Developer),
        On(ApiList::ClearShowRoomData, Clear, Access::Developer),
    };
}

}  // namespace standin
