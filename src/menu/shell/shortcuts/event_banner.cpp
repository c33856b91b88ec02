#include "menu/shell/shortcuts/event_banner.h"

#include <algorithm>
#include <cmath>

#include "common/loading/loading_helper.h"
#include "data/config/chest_queries.h"
#include "data/config/shop_queries.h"
#include "data/display/time_texts.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "menu/shop/open.h"
#include "net/store/economy/chests.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/time/server_clock.h"

namespace menu {
namespace {

constexpr int ResetHour = 5;

void OpenShopAbove(ShopCashLayerData place, std::string_view banner) {
    ShowShopCashWithBackLayer(place, {.LayerTypes = {LayerType::CampaignHorizontalLayer}});
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_mainmenu_minibanner_" + std::string(banner));
}

/// A claim in the future, by another clock, counts as made now.
DateTime NextFreeGold() {
    const auto player = DataManagerStatic::PlayerData();
    if (!player) return {};

    const auto claimed = std::min(player->LastTimeGetFreeGold, RequestResponeHandler::UtcNow());
    return claimed.AddHours(ConfigData::GetTimeCountDownFreeGoldNoAds());
}

/// Null when the shop has none.
String FreeChestId() {
    return ConfigData::GetFreeChestInShopIds().FirstOrDefault();
}

DateTime NextFreeChest() {
    const auto claim = DataManagerStatic::GetChestClaimInfo(FreeChestId());
    if (!claim || claim->RemainingClaimCount >= 1) return {};
    return MM_EventElement::CalculateNextResetTime(claim->LastTimeClaim);
}

}  // namespace

DESCRIBE(MM_EventElement, FIELD(iconImg), FIELD(notificationNode), FIELD(freeGO), FIELD(countDownGO),
         FIELD(countDownTxt), METHOD(OnShowEvent));

void MM_EventElement::SetupFreeGoldData() {
    const auto openShop = [] { OpenShopAbove({ShopCashTabType::GOLD}, "freegold"); };
    Setup("Sprite/Shop/Gold_free[Gold_free]", openShop, NextFreeGold());
}

void MM_EventElement::SetupFreeChestData() {
    Setup(
        "Sprite/Chest/" + FreeChestId().Str(), [] { OpenShopAbove({ShopCashTabType::CHEST, true}, "dailycrate"); },
        NextFreeChest());
}

void MM_EventElement::Setup(std::string icon, Action<> onTap, DateTime readyTime) {
    notificationNode->SetId(NotificationNodeHelper::GenerateId(std::to_string(GetIdentity().Number())));
    LoadingHelper::LoadSpriteAsync(iconImg, std::move(icon));
    _mainEvent = std::move(onTap);
    _readyTime = readyTime;
    _secondsShown.reset();
    ShowWhetherReady();
}

void MM_EventElement::EachFrame() {
    ShowWhetherReady();
}

void MM_EventElement::ShowWhetherReady() {
    const auto left = std::max(_readyTime - RequestResponeHandler::UtcNow(), TimeSpan());
    const auto seconds = static_cast<std::int64_t>(std::ceil(left.TotalSeconds()));
    if (_secondsShown == seconds) return;

    _secondsShown = seconds;
    const bool isReady = seconds == 0;
    freeGO->SetActive(isReady);
    countDownGO->SetActive(!isReady);
    notificationNode->SetState(isReady);
    if (!isReady) countDownTxt->SetText(TUtilitis::FormatTime(left, TUtilitis::TimeDisplayFormat::Standard));
}

DateTime MM_EventElement::CalculateNextResetTime(DateTime lastDateTime) {
    const auto sameDay = lastDateTime.Date().AddHours(ResetHour);
    return lastDateTime.Hour() < ResetHour ? sameDay : sameDay.AddDays(1);
}

}  // namespace menu
