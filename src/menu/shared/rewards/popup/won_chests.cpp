#include "menu/shared/rewards/popup/won_chests.h"

#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "menu/downloads/open.h"
#include "menu/shop/open.h"
#include "net/download/download_bundle_helper.h"
#include "ui/layers/layer_base.h"

namespace menu {
namespace {

DataManagerStatic::ChestCall Open(const Dictionary<String, int>& amounts) {
    if (amounts.IsEmpty()) return {};
    if (amounts.Count() > 1) return DataManagerStatic::OpenMultipleChests(New<OpenMultipleChestRequestData>({amounts}));

    const auto request = New<OpenChestRequestData>(
        {.ChestType = ChestType::Silver, .ChestAmount = amounts.Values().First(), .ChestId = amounts.Keys().First()});
    return DataManagerStatic::OpenChest(request, New<Price>());
}

/// A chest may hold any car, and its screen plays a film.
List<String> MissingBundles() {
    List<String> names;
    for (const auto& car : ConfigData::GetCarList()) DownloadBundleHelper::AddCarBundleNames(names, car->Id);
    DownloadBundleHelper::AddBundleNames(names, {"video"});
    return DownloadBundleHelper::FilterMissingBundles(names);
}

}  // namespace

WonChests::WonChests(const List<Shared<RewardItem>>& rewards) {
    Dictionary<String, int> amounts;
    for (const auto& reward : rewards) {
        if (reward->RewardType == RewardType::Chest)
            amounts.GetOrAdd(std::to_string(reward->ItemId)) += reward->Quantity;
    }
    _chestId = amounts.IsEmpty() ? String() : amounts.Keys().First();
    _opening = Open(amounts);
}

Task<> WonChests::ShowWhenOpened(String chestId, DataManagerStatic::ChestCall opening) {
    if (!opening.IsDone()) {
        LayerBase::ShowResponseLoading(true);
        co_await WaitUntil([opening] { return opening.IsDone(); });
        LayerBase::ShowResponseLoading(false);
    }
    const auto reply = opening.Result();
    if (!reply || reply->returnCode != ReturnCode::OK || !reply->data) co_return;

    const auto showChests = [data = OpenChestData{.ChestRewardData = reply->data->ChestReward,
                                                  .ChestItem = ConfigData::GetChestItemById(chestId)}] {
        ShowOpenChestLayer(data);
    };
    const auto missing = MissingBundles();
    if (missing.IsEmpty()) {
        showChests();
    } else {
        co_await DownloadBundleHelper::ShowDownloadPopup(missing, showChests, {}, {}, false);
    }
}

}  // namespace menu
