#include "net/store/economy/won_chests.h"

#include <algorithm>
#include <set>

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

auto IsAwaited(const String& chestId) {
    return [chestId](const OwedChests& owed) { return owed.IsAwaited && owed.Win->ChestDatas.ContainsKey(chestId); };
}

void SaveOwed() {
    auto wins = List<Win>::New();
    for (const auto& owed : Owed()) {
        // The server may have drawn what these hold, so after a restart only the server can tell.
        const bool isAsked = owed.IsOpening || owed.MayBeOpen;
        wins.Add(New<OpenMultipleChestRequestData>({owed.Win->ChestDatas, isAsked || owed.Win->IsExpected}));
    }
    LocalDatabaseManager::SaveOwedChests(wins);
}

/// Whether the device can open them without the server.
bool IsForDevice(const OpenMultipleChestRequestData& win) {
    const auto& chests = win.ChestDatas;
    return !win.IsExpected && chests.Count() == 1 && ConfigData::IsFreeChestOther(chests.Keys().First());
}

/// A repeat has the first attempt's id, so that the server opens them once although its reply was lost.
ChestCall Open(const OwedChests& owed) {
    const RequestId::Repeating sameCall(owed.CallId);
    if (!owed.MayBeOpen && !IsForDevice(*owed.Win)) return OpenMultipleChests(owed.Win);

    const auto& [id, amount] = *owed.Win->ChestDatas.begin();
    return OpenChest(New<OpenChestRequestData>({.ChestAmount = amount, .ChestId = id}), New<Price>(), {},
                     owed.MayBeOpen);
}

/// A refusal only counts once the server knows of all that the player has won.
bool IsSettled(const ApiReply<Shared<OpenChestResponseData>>& reply) {
    if (!reply || reply->IsSuccess()) return !!reply;
    return !reply->isLocal && !LocalDatabaseManager::IsNeedUpdate();
}

ChestCall OpenAndSettle(OwedChests owed) {
    const auto same = [&] { return std::ranges::find(Owed(), owed.CallId, &OwedChests::CallId); };
    same()->IsOpening = true;
    SaveOwed();
    const auto reply = co_await Open(owed);
    const auto opened = same();
    if (opened == Owed().end()) co_return reply;  // Another account has been loaded meanwhile.

    opened->IsOpening = false;
    if (!reply && IsForDevice(*opened->Win)) opened->MayBeOpen = true;
    if (IsSettled(reply)) Owed().erase(opened);
    SaveOwed();
    co_return reply;
}

bool IsDue(const OwedChests& owed) {
    return !owed.IsAwaited && !owed.IsOpening;
}

/// Otherwise it is yet to be opened, or has stayed owed.
bool IsOpen(const UnseenChest& unseen) {
    return unseen.Opening.IsDone() && IsResponseSuccess(unseen.Opening.Result(), true);
}

}  // namespace

Dictionary<String, int> ChestsAmong(const List<Shared<RewardItem>>& rewards) {
    auto chests = Dictionary<String, int>::New();
    for (const auto& reward : rewards) {
        if (reward->RewardType == RewardType::Chest)
            chests.GetOrAdd(std::to_string(reward->ItemId)) += reward->Quantity;
    }
    return chests;
}

void ExpectChests(const List<Shared<RewardItem>>& rewards) {
    const auto chests = ChestsAmong(rewards);
    // Each chest is noted by itself, because only some of the rewards may be due. When a claim is made again, they are
    // noted again: a chest that was not won costs no more than a refusal, but one that was not noted would be lost.
    for (const auto& [id, amount] : chests) {
        for (int count = 0; count < amount; ++count) {
            const auto chest = New<OpenMultipleChestRequestData>({.ChestDatas = {{id, 1}}, .IsExpected = true});
            Owed().push_back({RequestId::Take(), chest, true});
        }
    }
    if (!chests.IsEmpty()) SaveOwed();
}

void AskForExpectedChests() {
    for (auto& owed : Owed()) owed.IsAwaited = false;
}

ChestCall OpenWonChests(Dictionary<String, int> chests) {
    for (const auto& [id, amount] : chests) {
        for (int left = amount; left > 0; --left) {
            const auto awaited = std::ranges::find_if(Owed(), IsAwaited(id));
            if (awaited != Owed().end()) Owed().erase(awaited);
        }
    }
    return OpenAndSettle(Owed().emplace_back(RequestId::Take(), New<OpenMultipleChestRequestData>({chests})));
}

void ShowLater(String chestId, ChestCall opening) {
    Account().Unseen.push_back({std::move(chestId), std::move(opening)});
}

String OwedChestId() {
    const auto& unseen = Account().Unseen;
    if (const auto open = std::ranges::find_if(unseen, IsOpen); open != unseen.end()) return open->ChestId;
    const auto due = std::ranges::find_if(Owed(), IsDue);
    return due == Owed().end() ? String() : due->Win->ChestDatas.Keys().First();
}

ChestCall OpenOwedChests() {
    auto contents = List<Shared<ChestReward>>::New();
    for (const auto& unseen : Account().Unseen) {
        if (IsOpen(unseen)) contents.AddRange(unseen.Opening.Result()->data->ChestReward);
    }
    std::erase_if(Account().Unseen, [](const auto& unseen) { return unseen.Opening.IsDone(); });
    std::set<std::string> tried;
    while (true) {
        const auto due =
            std::ranges::find_if(Owed(), [&](const auto& owed) { return IsDue(owed) && !tried.contains(owed.CallId); });
        if (due == Owed().end()) break;
        tried.insert(due->CallId);
        const auto reply = co_await OpenAndSettle(*due);
        if (IsResponseSuccess(reply, true)) contents.AddRange(reply->data->ChestReward);
    }
    if (contents.IsEmpty()) co_return nullptr;
    co_return MakeReply(ReturnCode::OK, New<OpenChestResponseData>({.ChestReward = contents}));
}

}  // namespace net::DataManagerStatic
