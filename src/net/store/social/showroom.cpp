#include "net/store/social/showroom.h"

#include <string>
#include <vector>

#include <fmt/format.h>

#include "data/records/cars/car.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/showroom/exhibits.h"
#include "data/rules/showroom/purchases.h"
#include "net/api/showroom_calls.h"
#include "net/api/tapped_calls.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "net/store/state.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {
namespace {

/// The player's showroom; until it has been fetched, a blank one that nobody keeps.
Shared<data::ShowRoomData> OwnShowRoom() {
    return ShowRoomData() ? ShowRoomData() : New<data::ShowRoomData>();
}

/// Takes the new list of slots, and empties the old one, which somebody may still hold.
void ReplaceAndEmptySlots(const List<Shared<ShowRoomSlot>>& slots) {
    std::exchange(OwnShowRoom()->ShowRoomCarSlots, slots).Clear();
}

/// What a visitor can tell apart.
std::vector<std::string> HallOf(const data::ShowRoomData& showRoom) {
    std::vector<std::string> hall{fmt::format("{} {} {}", showRoom.Level, showRoom.ShowRoomFloor,
                                              showRoom.CharacterData ? EnumName(showRoom.CharacterData->SexType) : "")};
    for (const auto& slot : showRoom.ShowRoomCarSlots) {
        hall.push_back(
            fmt::format("{} {} {}", slot->Id, slot->Data ? slot->Data->InstanceId.Str() : "", slot->StartActiveTime));
    }
    return hall;
}

/// Pays for something that the player buys for their own showroom.
template <class Rule, class... Given>
BytesCall Buy(BytesCall call, std::string_view route, Rule rule, Given... given) {
    const auto apply = [=, action = String(route)] { Announce(rule(PlayerData(), OwnShowRoom(), given...), action); };
    return Perform(call, apply);
}

/// What the owner does with the cars on show. The screens still hold the old slots, so the same rule does it to those
/// too. Then `take` gets the reply, because the times are those of the server's clock.
template <class Reply, class Rule, class Take>
Task<Shared<Reply>> Exhibit(BytesCall call, std::string_view route, Rule rule, Take take) {
    const auto apply = [=, action = String(route)](const auto& reply) {
        Announce(rule(PlayerData(), OwnShowRoom()), action);
        if (const auto data = DataOf<Shared<Reply>>(reply); data && CheckNews(reply)) take(*data);
    };
    const auto reply = co_await Perform(ApiManager::TellIfRefused(call), apply, Save::Always, Needs::Data);
    // The screens offer only what the device's showroom allows.
    if (reply && !reply->IsSuccess()) ApiManager::TappedCalls::NoteLostChange();
    co_return DataOf<Shared<Reply>>(reply);
}

/// A rule that needs to know the request and the time.
template <class Rule, class Request>
auto Timed(Rule rule, Request request) {
    return [=](const auto& player, const auto& showRoom) {
        return rule(player, showRoom, request, RequestResponeHandler::UtcNow());
    };
}

void TakeShowRoom(const Shared<data::ShowRoomData>& after) {
    if (!after) return;
    OwnShowRoom()->ShowRoomCarSlots = after->ShowRoomCarSlots;
    OwnShowRoom()->EarnCoinByItems = after->EarnCoinByItems;
}

}  // namespace

Shared<data::ShowRoomData> ShowRoomData() {
    return Account().ShowRoomData;
}

Task<Shared<data::ShowRoomData>> GetShowRoomData(Shared<GetShowRoomDataRequest> request) {
    if (!PlayerData()) co_return nullptr;
    const bool isOwn = request->AccountID == PlayerData()->AccountId;
    if (isOwn && ShowRoomData()) co_return ShowRoomData();

    const auto reply = co_await ApiManager::GetShowRoomData(request);
    const auto fetched = DataOf<Shared<GetShowRoomDataReponse>>(reply);
    if (!fetched) co_return nullptr;
    if (!isOwn) co_return fetched->ShowRoomData;
    // The screens need one at once. An old one is renewed when the device takes over the server's player.
    if (CheckNews(reply) || !ShowRoomData()) Account().ShowRoomData = fetched->ShowRoomData;
    co_return ShowRoomData();
}

Task<> ReloadShowRoomData() {
    const auto shown = ShowRoomData();
    if (!shown) co_return;
    const auto request = New<GetShowRoomDataRequest>({PlayerData()->AccountId});
    const auto reply = co_await ApiManager::GetShowRoomData(request);
    const auto fetched = DataOf<Shared<GetShowRoomDataReponse>>(reply);
    if (!CheckNews(reply) || !fetched || !fetched->ShowRoomData) co_return;
    const bool isSameHall = HallOf(*shown) == HallOf(*fetched->ShowRoomData);
    if (isSameHall) fetched->ShowRoomData->ShowRoomCarSlots = shown->ShowRoomCarSlots;  // Open screens hold them.
    *shown = *fetched->ShowRoomData;
    if (!isSameHall) Tell(OnShowRoomReplaced);
}

void UpdateShowRoomCarPoint(int changeValue) {
    const auto points = OwnShowRoom()->ShowRoomPoint;
    if (!points) return;
    points->CarPoint += changeValue;
    Tell(MenuSlots::SetShowRoomTotalDecorationPoint, points->GetTotalPoint());
}

Task<Shared<GetShowRoomCharacterDataReponse>> GetShowRoomCharacterData(
    Shared<GetShowRoomCharacterDataRequest> request) {
    return Fetch<GetShowRoomCharacterDataReponse>(ApiManager::GetShowRoomCharacterData(std::move(request)));
}

Task<Shared<GetShowRoomIncomeReponse>> GetShowRoomIncome() {
    return Fetch<GetShowRoomIncomeReponse>(ApiManager::GetShowroomIncome());
}

Task<Shared<GetShowRoomRankReponse>> GetShowRoomRanks() {
    return Fetch<GetShowRoomRankReponse>(ApiManager::GetShowRoomRanks());
}

Task<Shared<GetShowRoomVisitHistoryReponse>> GetShowRoomVisitorDatas() {
    return Fetch<GetShowRoomVisitHistoryReponse>(ApiManager::GetShowRoomVisitorDatas());
}

Task<List<Shared<ShowRoomInfoData>>> GetFriendShowRoomData() {
    const auto fetched = co_await Fetch<GetFriendShowRoomResponse>(ApiManager::GetFriendShowRoomData());
    co_return fetched ? fetched->FriendShowRoomData.Copy() : nullptr;
}

Task<std::pair<Shared<ReceiveShowRoomIncomeReponse>, ReturnCode>> ReceiveIncomeOtherShowRoom(String otherAccountId) {
    const auto reply = co_await ApiManager::ReceiveIncomeOtherShowRoom(otherAccountId);
    co_return {DataOf<Shared<ReceiveShowRoomIncomeReponse>>(reply), CodeOf(reply)};
}

BytesCall SelectShowRoomSex(Shared<SelectShowRoomSexRequest> request) {
    // Only the first choice is free, and one that nobody has answered may have been it.
    if (OwnShowRoom()->FirstTimeEnter && ApiManager::TappedCalls::IsChangeLost()) {
        co_await ReloadShowRoomData();
        if (!OwnShowRoom()->FirstTimeEnter) co_return nullptr;
    }
    co_return co_await Buy(ApiManager::SelectShowRoomSex(request), ApiList::SelectShowRoomSex, Rules::SelectShowRoomSex,
                           *request);
}

BytesCall UnlockShowRoomSlot(Shared<UnlockSlotRequest> request) {
    return Buy(ApiManager::UnlockShowRoomSlot(request), ApiList::UnlockShowRoomSlot, Rules::UnlockShowRoomSlot,
               *request);
}

BytesCall UpgradeShowRoomFloor() {
    return Buy(ApiManager::UpgradeShowRoomFloor(), ApiList::UpgradeShowRoomFloor, Rules::UpgradeShowRoomFloor);
}

BytesCall UpgradeShowRoomLevel() {
    return Buy(ApiManager::UpgradeShowRoomLevel(), ApiList::UpgradeShowRoomLevel, Rules::UpgradeShowRoomLevel,
               RequestResponeHandler::UtcNow());
}

ApiCall<Shared<GetShowRoomDataReponse>> SaveShowRoomItemData(Shared<ShowRoomSlot> slot) {
    const auto apply = [=](const auto& reply) {
        const auto change = Rules::PutOnShow(PlayerData(), OwnShowRoom(), *slot, RequestResponeHandler::UtcNow());
        Announce(change, ApiList::SaveShowRoomItemData);
        if (CheckNews(reply)) TakeShowRoom(reply->data->ShowRoomData);
    };
    const auto call = ApiManager::TellIfRefused(ApiManager::SaveShowRoomItemData(slot));
    const auto reply = co_await Perform(call, apply, Save::Always, Needs::Data);
    co_return IsResponseSuccess(reply, true) ? reply : nullptr;
}

Task<Shared<ActiveShowRoomSlotResponse>> ActiveShowRoomSlot(Shared<ActiveShowRoomSlotRequest> request) {
    return Exhibit<ActiveShowRoomSlotResponse>(ApiManager::ActiveShowRoomSlot(request), ApiList::ActiveShowRoomSlot,
                                               Timed(Rules::StartShowRoomIncome, *request), [](const auto& reply) {
                                                   OwnShowRoom()->ShowRoomCarSlots = reply.ShowRoomSlots;
                                               });
}

Task<Shared<CancelShowRoomSlotResponse>> CancelShowRoomSlot(Shared<CancelShowRoomSlotRequest> request) {
    const auto rule = [=](const auto& player, const auto& showRoom) {
        return Rules::TakeOffShow(player, showRoom, *request);
    };
    return Exhibit<CancelShowRoomSlotResponse>(ApiManager::CancelShowRoomSlot(request), ApiList::CancelShowRoomSlot,
                                               rule,
                                               [](const auto& reply) { ReplaceAndEmptySlots(reply.ShowRoomSlots); });
}

Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomCoinIncome(Shared<ClaimShowRoomIncomeRequest> request) {
    return Exhibit<ClaimShowRoomIncomeResponse>(
        ApiManager::ClaimShowRoomCoinIncome(request), ApiList::ClaimShowRoomCoinIncome,
        Timed(Rules::ClaimShowRoomCoins, *request), [](const auto& reply) { TakeShowRoom(reply.ShowRoomData); });
}

Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomGoldIncome(int slotId) {
    return Exhibit<ClaimShowRoomIncomeResponse>(
        ApiManager::ClaimShowRoomGoldIncome(slotId), ApiList::ClaimShowRoomGoldIncome,
        Timed(Rules::ClaimShowRoomGold, slotId), [](const auto& reply) { TakeShowRoom(reply.ShowRoomData); });
}

Task<> FastClaimShowroomIncome() {
    const auto reply = co_await ApiManager::FastClaimShowRoomIncome();
    if (IsResponseSuccess(reply, true) && reply->data->ShowRoomData) Account().ShowRoomData = reply->data->ShowRoomData;
}

Task<> ClearShowRoomData() {
    if (IsResponseSuccess(co_await ApiManager::ClearShowRoomData())) Account().ShowRoomData = nullptr;
}

}  // namespace net::DataManagerStatic
