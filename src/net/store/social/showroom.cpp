#include "net/store/social/showroom.h"

#include <string>
#include <vector>

#include <fmt/format.h>

#include "data/records/cars/car.h"
#include "data/records/enums/profile_enums.h"
#include "data/records/quest/quest_config.h"
#include "data/rules/showroom/income.h"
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

/// The screens still hold the old slots, so those that were claimed start again there too.
template <class WasClaimed>
void TakeClaimedSlots(const data::ShowRoomData& after, WasClaimed wasClaimed) {
    for (const auto& slot : OwnShowRoom()->ShowRoomCarSlots.Where(wasClaimed))
        Rules::BeginShowRoomPeriod(*slot, RequestResponeHandler::UtcNow());
    OwnShowRoom()->ShowRoomCarSlots = after.ShowRoomCarSlots;
}

}  // namespace

Shared<data::ShowRoomData> ShowRoomData() {
    return Account().ShowRoomData;
}

Task<Shared<data::ShowRoomData>> GetShowRoomData(Shared<GetShowRoomDataRequest> request) {
    if (!PlayerData()) co_return nullptr;
    const bool isOwn = request->AccountID == PlayerData()->AccountId;
    if (isOwn && ShowRoomData()) co_return ShowRoomData();

    const auto fetched = co_await Fetch<GetShowRoomDataReponse>(ApiManager::GetShowRoomData(request));
    if (!fetched) co_return nullptr;
    if (isOwn) Account().ShowRoomData = fetched->ShowRoomData;
    co_return fetched->ShowRoomData;
}

Task<> ReloadShowRoomData() {
    const auto shown = ShowRoomData();
    if (!shown) co_return;
    const auto request = New<GetShowRoomDataRequest>({PlayerData()->AccountId});
    const auto fetched = co_await Fetch<GetShowRoomDataReponse>(ApiManager::GetShowRoomData(request));
    if (!fetched || !fetched->ShowRoomData) co_return;
    const bool isSameHall = HallOf(*shown) == HallOf(*fetched->ShowRoomData);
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
    return Buy(ApiManager::SelectShowRoomSex(request), ApiList::SelectShowRoomSex, Rules::SelectShowRoomSex, *request);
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
    const auto reply = co_await ApiManager::TellIfRefused(ApiManager::SaveShowRoomItemData(slot));
    if (!IsResponseSuccess(reply, true) || !reply->data->ShowRoomData) co_return nullptr;

    OwnShowRoom()->ShowRoomCarSlots = reply->data->ShowRoomData->ShowRoomCarSlots;
    if (slot->Data && slot->Data->Type == ShowRoomItemType::Car)
        UpdateQuestResponseData({QuestKeyType::CarDisplayShowroom});
    co_return reply;
}

Task<Shared<ActiveShowRoomSlotResponse>> ActiveShowRoomSlot(Shared<ActiveShowRoomSlotRequest> request) {
    const auto activated =
        co_await Fetch<ActiveShowRoomSlotResponse>(ApiManager::TellIfRefused(ApiManager::ActiveShowRoomSlot(request)));
    if (activated) OwnShowRoom()->ShowRoomCarSlots = activated->ShowRoomSlots;
    co_return activated;
}

Task<Shared<CancelShowRoomSlotResponse>> CancelShowRoomSlot(Shared<CancelShowRoomSlotRequest> request) {
    const auto cancelled =
        co_await Fetch<CancelShowRoomSlotResponse>(ApiManager::TellIfRefused(ApiManager::CancelShowRoomSlot(request)));
    if (cancelled) ReplaceAndEmptySlots(cancelled->ShowRoomSlots);
    co_return cancelled;
}

Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomCoinIncome(Shared<ClaimShowRoomIncomeRequest> request) {
    const auto claim = co_await Fetch<ClaimShowRoomIncomeResponse>(
        ApiManager::TellIfRefused(ApiManager::ClaimShowRoomCoinIncome(request)));
    if (claim && claim->ShowRoomData) {
        TakeClaimedSlots(*claim->ShowRoomData, [&](const auto& slot) {
            return request->claimSlotIds.Contains(slot->Id) && slot->State == ShowRoomSlotState::Claimable;
        });
        OwnShowRoom()->EarnCoinByItems = claim->ShowRoomData->EarnCoinByItems;
    }
    co_return claim;
}

Task<Shared<ClaimShowRoomIncomeResponse>> ClaimShowRoomGoldIncome(int slotId) {
    const auto claim = co_await Fetch<ClaimShowRoomIncomeResponse>(
        ApiManager::TellIfRefused(ApiManager::ClaimShowRoomGoldIncome(slotId)));
    if (claim && claim->ShowRoomData) TakeClaimedSlots(*claim->ShowRoomData, Having(&ShowRoomSlot::Id, slotId));
    co_return claim;
}

Task<> FastClaimShowroomIncome() {
    const auto reply = co_await ApiManager::FastClaimShowRoomIncome();
    if (IsResponseSuccess(reply, true) && reply->data->ShowRoomData) Account().ShowRoomData = reply->data->ShowRoomData;
}

Task<> ClearShowRoomData() {
    if (IsResponseSuccess(co_await ApiManager::ClearShowRoomData())) Account().ShowRoomData = nullptr;
}

}  // namespace net::DataManagerStatic
