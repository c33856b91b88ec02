#include "net/store/economy/won_chests.h"

#include "data/config/chest_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/chests/chest_reward.h"
#include "net/http/request_id.h"
#include "net/offline/cached_records.h"
#include "net/offline/pending_calls.h"
#include "net/store/operation.h"
#include "net/store/state.h"

namespace net::DataManagerStatic {
namespace {

using Win = Shared<OpenMultipleChestRequestData>;

std::vector<OwedChests>& Owed() {
    auto& owed = Account().Owed;
    if (!owed) {
        owed.emplace();
        for (const auto& win : LocalDatabaseManager::LoadOwedChests()) owed->push_back({RequestId::Take(), win});
    }
    return *owed;
}

void SaveOwed() {
    auto wins = List<Win>::New();
    for (const auto& owed : Owed()) wins.Add(owed.Win);
    LocalDatabaseManager::SaveOwedChests(wins);
}

/// A repeat has the first attempt's id, so that the server opens them once although its reply was lost.
ChestCall Open(const OwedChests& owed) {
    const RequestId::Repeating sameCall(owed.CallId);
    const auto& chests = owed.Win->ChestDatas;
    const auto id = chests.Keys().First();
    // The device can draw these by itself.
    if (chests.Count() == 1 && ConfigData::IsFreeChestOther(id))
        return OpenChest(New<OpenChestRequestData>({.ChestAmount = chests.Values().First(), .ChestId = id}),
                         New<Price>());
    return OpenMultipleChests(owed.Win);
}

/// A refusal only counts once the server knows of all that the player has won.
bool IsSettled(const ApiReply<Shared<OpenChestResponseData>>& reply) {
    if (!reply || reply->IsSuccess()) return !!reply;
    return !reply->isLocal && reply->returnCode != ReturnCode::InternalServerError &&
           !LocalDatabaseManager::IsNeedUpdate();
}

ChestCall OpenAndSettle(OwedChests owed) {
    const auto reply = co_await Open(owed);
    if (IsSettled(reply)) {
        std::erase_if(Owed(), [&](const auto& other) { return other.CallId == owed.CallId; });
        SaveOwed();
    }
    co_return reply;
}

}  // namespace

ChestCall OpenWonChests(Dictionary<String, int> chests) {
    const auto& owed = Owed().emplace_back(RequestId::Take(), New<OpenMultipleChestRequestData>({chests}));
    SaveOwed();
    return OpenAndSettle(owed);
}

String OwedChestId() {
    return Owed().empty() ? String() : Owed().front().Win->ChestDatas.Keys().First();
}

ChestCall OpenOwedChests() {
    auto contents = List<Shared<ChestReward>>::New();
    for (const auto& owed : std::vector(Owed())) {
        const auto reply = co_await OpenAndSettle(owed);
        if (IsResponseSuccess(reply, true)) contents.AddRange(reply->data->ChestReward);
    }
    if (contents.IsEmpty()) co_return nullptr;
    co_return MakeReply(ReturnCode::OK, New<OpenChestResponseData>({.ChestReward = contents}));
}

}  // namespace net::DataManagerStatic
