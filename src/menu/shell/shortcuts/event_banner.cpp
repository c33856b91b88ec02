#include "menu/shell/shortcuts/event_banner.h"

#include <algorithm>
#include <cmath>

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/shop_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/time_texts.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "menu/garage/open.h"
#include "menu/shared/locks/lock_tab.h"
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

bool IsForCar(const EventData& event) {
    return event.EventType == EventType::CarEvent || event.EventType == EventType::CarEvent2;
}

/// Absent for an event that names none.
Shared<CarPack> PackOf(const EventData& event) {
    constexpr int PackParameter = 1;
    return event.Parameters.HasIndex(PackParameter) ? ConfigData::GetCarPackById(event.Parameters[PackParameter])
                                                    : nullptr;
}

void OpenOffer(const EventData& event) {
    if (!IsForCar(event)) {
        const bool isForGold = event.EventType == EventType::GoldEvent || event.EventType == EventType::GoldEvent2;
        // Cash is what gold buys. The free gold has a banner of its own.
        OpenShopAbove({isForGold ? ShopCashTabType::CASH : ShopCashTabType::CHEST}, "event");
    } else if (!LockTab::TellIfLocked(LockTab::Tab::Garage)) {
        ShowGarageSelectLayer(New<GarageSelectCarLayerData>(
            {.GaragePanelType = GaragePanelType::CarPack, .CarId = PackOf(event)->CarData->Id}));
    }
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

void MM_EventElement::SetupLiveEvent(Shared<EventData> event) {
    const auto offer = event->ItemEffects.FirstOrDefault();
    const auto open = [event] {
        event->IsNew = false;
        OpenOffer(*event);
    };
    Setup(offer ? IconKeys::OfReward(*offer) : "", open, event->TimeEnd(), event);
}

bool MM_EventElement::HasOffer(const EventData& event) {
    const auto player = DataManagerStatic::PlayerData();
    const auto pack = PackOf(event);
    return !IsForCar(event) || (pack && Rules::IsCarPackOnOffer(player, *pack) && !Rules::HasCarPack(*player, *pack));
}

void MM_EventElement::Setup(std::string icon, Action<> onTap, DateTime readyTime, Shared<EventData> event) {
    notificationNode->SetId(NotificationNodeHelper::GenerateId(std::to_string(GetIdentity().Number())));
    LoadingHelper::LoadSpriteAsync(iconImg, std::move(icon));
    _mainEvent = std::move(onTap);
    _readyTime = readyTime;
    _event = event;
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
    freeGO->SetActive(isReady && !_event);
    countDownGO->SetActive(!isReady || _event);
    notificationNode->SetState(_event ? _event->IsNew : isReady);
    if (!isReady) {
        using enum TUtilitis::TimeDisplayFormat;
        countDownTxt->SetText(TUtilitis::FormatTime(left, left.Days() > 0 ? DayHourMinute : Standard));
    } else if (_event) {
        countDownTxt->SetTerm("Shell/LastChance");
    }
}

DateTime MM_EventElement::CalculateNextResetTime(DateTime lastDateTime) {
    const auto sameDay = lastDateTime.Date().AddHours(ResetHour);
    return lastDateTime.Hour() < ResetHour ? sameDay : sameDay.AddDays(1);
}

}  // namespace menu
