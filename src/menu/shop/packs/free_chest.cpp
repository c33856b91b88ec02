#include "menu/shop/packs/free_chest.h"

#include "common/components/hierarchy.h"
#include "data/records/player/player_data.h"
#include "data/rules/chests/chest_opening.h"
#include "engine/core/describe.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(FreeChest, FIELD(freeButton), FIELD(adsButton), FIELD(countDownText), FIELD(countDownGroup),
         FIELD(watchAdsInfoObject), FIELD(watchsAdsText), FIELD(freeChestText), FIELD(_targetUiTutorial),
         FIELD(freeNotificationNode), METHOD(OnClaimFreeClick), METHOD(OnWatchAdsClick));

void FreeChest::WhenCreated() {
    EventManager::ReloadChestData.Set(Bind(this, &FreeChest::InitializeCountdown));
}

void FreeChest::WhenEnabled() {
    if (_chestItem) InitializeCountdown();
}

void FreeChest::WhenDestroyed() {
    _countdown.Cancel();
}

void FreeChest::SetData(Shared<ChestItem> chestItem, String) {
    ChestPackBase::SetData(std::move(chestItem), {});
    freeNotificationNode->SetId("SHOP_FREE_CHEST_" + _chestItem->ChestId.Str());
    InitializeCountdown();
}

ChestClaimInfo FreeChest::Claims() const {
    return Rules::FreeClaimsAt(*DataManagerStatic::PlayerData(), *_chestItem, RequestResponeHandler::UtcNow());
}

void FreeChest::InitializeCountdown() {
    const auto token = _countdown.Restart();
    if (!_chestItem || !DataManagerStatic::PlayerData()) return;

    const auto claims = Claims();
    const bool isFree = claims.RemainingClaimCount > 0;
    freeNotificationNode->SetState(isFree);
    freeChestText->SetActive(isFree);
    countDownGroup->SetActive(!isFree);
    watchAdsInfoObject->SetActive(!isFree);
    Helper::SetActive(freeButton, isFree);
    Helper::SetActive(adsButton, !isFree);
    ButtonSetActive(true);
    watchsAdsText->SetText(fmt::format("{}/{}", claims.RemainingClaimAdsCount, _chestItem->RemainingFreeAdsCount));
    if (isFree) return;

    TUtilitis::CountDownTask(Rules::GetNextClaimTime(claims.LastTimeClaim),
                             Bind(this, [this](std::string left) { countDownText->SetText(std::move(left)); }),
                             Bind(this, &FreeChest::InitializeCountdown), token);
}

void FreeChest::ButtonSetActive(bool isActive) {
    ChestPackBase::ButtonSetActive(isActive);
    const auto claims = Claims();
    freeButton->SetInteractable(isActive && claims.RemainingClaimCount > 0);
    adsButton->SetInteractable(isActive && claims.RemainingClaimAdsCount > 0);
}

void FreeChest::OnClaimFreeClick() {
    FirebaseManager::FirebaseUITrackingLog("ui_shop", "ui_shop_crate_open_dailycrate_free");
    OpenChestWithPrice(1, false, false);
}

Task<> FreeChest::WatchAds() {
    FirebaseManager::FirebaseUITrackingLog("ui_shop", "ui_shop_crate_open_dailycrate_ads");
    if (OfferDownload(MissingBundlesOfAllCars({"video"}), Bind(this, [this] { WatchAds(); }))) co_return;
    co_await OpenChestWithPrice(1, false, true);
}

}  // namespace menu
