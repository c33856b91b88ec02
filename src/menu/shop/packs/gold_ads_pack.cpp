#include "menu/shop/packs/gold_ads_pack.h"

#include <algorithm>

#include "common/components/hierarchy.h"
#include "common/flow/busy.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "data/rules/economy/free_gold.h"
#include "engine/core/describe.h"
#include "menu/shared/prices/checkout.h"
#include "menu/shared/rewards/open.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/tracking.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

int GoldOfAClaim() {
    return ConfigData::GetAdMobConfig()->RewardFreeGold->RewardData.Sum([](const auto& reward) {
        const bool isGold =
            reward->RewardType == RewardType::Currency && reward->ItemId == static_cast<int>(CurrencyId::Gold);
        return isGold ? reward->Quantity : 0;
    });
}

}  // namespace

DESCRIBE(GoldAdsPack, FIELD(rewardTxt), FIELD(timeFreeCountDown), FIELD(remainingTimeText), FIELD(watchAdsButton),
         FIELD(freeGoldButton), FIELD(countdownObject), FIELD(freeNotificationNode), METHOD(OnClaimFreeGoldClick),
         METHOD(OnWatchAdsClick));

void GoldAdsPack::WhenCreated() {
    freeNotificationNode->SetId(NotificationNodeHelper::GenerateId(std::to_string(GetIdentity().Number())));
}

void GoldAdsPack::LoadFreeGoldData() {
    const auto token = _countdown.Restart();
    const auto player = DataManagerStatic::PlayerData();
    if (!GetObject()->IsActiveInHierarchy() || !player) return;

    const auto now = RequestResponeHandler::UtcNow();
    const auto nextFree = player->LastTimeGetFreeGold.AddHours(ConfigData::GetTimeCountDownFreeGoldNoAds());
    const auto nextAd = Rules::NextGoldAdTime(*player, now);
    const bool hasFreeGold = Rules::IsFreeGoldDue(*player, now);
    const int adsADay = ConfigData::GetTotalClaimRewardFreeGoldByAds();

    rewardTxt->SetText(std::to_string(GoldOfAClaim()));
    remainingTimeText->SetText(fmt::format("{}/{}", adsADay - Rules::GoldAdsTaken(*player, now), adsADay));
    Helper::SetActive(freeGoldButton, hasFreeGold);
    Helper::SetActive(watchAdsButton, !hasFreeGold);
    watchAdsButton->SetInteractable(now >= nextAd);
    countdownObject->SetActive(!hasFreeGold);
    freeNotificationNode->SetState(hasFreeGold);
    // The ads of a day are counted anew.
    TUtilitis::CountDownTask(now.Date().AddDays(1), {}, Bind(this, &GoldAdsPack::LoadFreeGoldData), token);
    if (hasFreeGold) return;

    TUtilitis::CountDownTask(nextFree,
                             Bind(this, [this](std::string left) { timeFreeCountDown->SetText(std::move(left)); }),
                             Bind(this, &GoldAdsPack::LoadFreeGoldData), token);
    if (now < nextAd) TUtilitis::CountDownTask(nextAd, {}, Bind(this, &GoldAdsPack::LoadFreeGoldData), token);
}

void GoldAdsPack::OnClaimFreeGoldClick() {
    FirebaseManager::FirebaseUITrackingLog("ui_shop", "ui_shop_gold_claim_free");
    if (!NoInternetHelper::CheckNoInternet()) OnClaimFreeGold(false);
}

Task<> GoldAdsPack::WatchAds() {
    FirebaseManager::FirebaseUITrackingLog("ui_shop", "ui_shop_gold_claim_ads");
    return OnClaimFreeGold(true);
}

Task<> GoldAdsPack::OnClaimFreeGold(bool hasAds) {
    if (_isClaiming) co_return;

    const Busy claiming(_isClaiming);
    Bill bill;
    if (hasAds) bill.Ad = RewardedVideoType::FreeGoldShop;
    const auto reply = co_await CheckOut(bill, &DataManagerStatic::GetFreeGold);
    if (!reply || !reply->data) co_return;

    if (!reply->data->rewardItems.IsEmpty()) {
        PopupReward::Show({.rewardItems = reply->data->rewardItems,
                           .action = ApiFireBase::GetApi(ApiList::GetFreeGold, hasAds),
                           .haveWatchAds = hasAds});
    }
    if (IsAlive()) LoadFreeGoldData();
}

}  // namespace menu
