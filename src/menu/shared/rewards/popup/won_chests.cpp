#include "menu/shared/rewards/popup/won_chests.h"

#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/rewards/fly/landing.h"
#include "menu/shop/open.h"
#include "ui/layers/layer_base.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/response_cover.h"

namespace menu {

WonChests::WonChests(const List<Shared<RewardItem>>& rewards) {
    const auto amounts = DataManagerStatic::ChestsAmong(rewards);
    if (amounts.IsEmpty()) return;
    _chestId = amounts.Keys().First();
    _opening = DataManagerStatic::OpenWonChests(amounts);
}

WonChests WonChests::Owed() {
    WonChests owed(nullptr);
    owed._chestId = DataManagerStatic::OwedChestId();
    if (owed.HasAny()) owed._opening = DataManagerStatic::OpenOwedChests();
    return owed;
}

Task<bool> WonChests::ShowWhenOpened(String chestId, DataManagerStatic::ChestCall opening, bool offersDownload) {
    if (chestId.IsNullOrEmpty()) co_return false;
    co_await RewardsLanded();  // What came with the chests.
    if (!opening.IsDone()) co_await Covered(opening);
    const auto reply = opening.Result();
    if (!reply || reply->returnCode != ReturnCode::OK || !reply->data) co_return false;
    // The player has gone into a race, or is about to, and sees them on the way back.
    if (const auto layers = LayerManager::Instance(); !layers || layers->GetShowedLayerStack().IsEmpty()) {
        DataManagerStatic::ShowLater(std::move(chestId), opening);
        co_return true;
    }

    const auto showChests = [data = OpenChestData{.ChestRewardData = reply->data->ChestReward,
                                                  .ChestItem = ConfigData::GetChestItemById(chestId)}] {
        ShowOpenChestLayer(data);
    };
    // A chest may hold any car, and its screen plays a film. Without them the player sees what can be shown.
    const bool isOffered = offersDownload && !ConfigData::NoInternet() &&
                           OfferDownload(MissingBundlesOfAllCars({"video"}), showChests, showChests);
    if (!isOffered) showChests();
    co_return true;
}

}  // namespace menu
