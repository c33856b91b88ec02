#include "menu/shop/battle/battle_chest_item_controller.h"

#include <algorithm>

#include "common/time/delays.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/display/names.h"
#include "data/display/time_texts.h"
#include "data/records/enums/return_code.h"
#include "data/rules/chests/battle_chest_price.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/text/format.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/prices/checkout.h"
#include "menu/shop/open.h"
#include "net/store/account/player_lookups.h"
#include "net/store/economy/battle_chests.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"
#include "ui/popups/screen_chores.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

constexpr int FramesBetweenPrices = 40;
constexpr float SecondsBetweenReports = 5;

bool TellIfOffline() {
    if (!ConfigData::NoInternet()) return false;
    QuorUtils::ShowPopupFeedBack("ui_popup_noti_content_connection_error");
    return true;
}

std::string ClockText(TimeSpan left) {
    const auto parts = QuorUtils::ConvertTimespan(std::max(left, TimeSpan()));
    return Format("{0:D2}:{1:D2}:{2:D2}", parts.Hours, parts.Minutes, parts.Seconds);
}

}  // namespace

DESCRIBE(BattleChestItemController, FIELD(generalBtn), FIELD(OnInit), FIELD(OnCountDownDuration),
         FIELD(OnOpenNowPriceChange), FIELD(OnEndCountDown), FIELD(OnPlayDropAnim), METHOD(OnClickGeneralBtn));

void BattleChestItemController::WhenCreated() {
    EventManager::OnBattleChestItemsChangeStatusLocalSuccess += Bind(this, [this] {
        if (_index >= 0) OnInit.Raise();
    });
}

void BattleChestItemController::SetIndexExternal(int index) {
    _index = index;
    OnInit.Raise();
}

Shared<BattleChestItem> BattleChestItemController::GetBattleChestItem() const {
    return _index < 0 ? nullptr : QuorUtils::GetBattleChestItemFromIndex(_index);
}

void BattleChestItemController::EachFrame() {
    const auto chest = GetBattleChestItem();
    if (!chest || chest->State != BattleChestState::InProgress) return;

    const auto longest = TimeSpan::FromHours(Rules::BattleChestUnlockHours(chest->Difficulty));
    const auto left = std::min(Rules::BattleChestReadyTime(*chest) - RequestResponeHandler::UtcNow(), longest);
    OnCountDownDuration.Raise(ClockText(left));
    if (Time::FrameCount() % FramesBetweenPrices == 0) OnOpenNowPriceChange.Raise(std::to_string(OpenNowPrice()));
    if (left <= TimeSpan() && !std::exchange(hasEndedCountDownBefore, true)) {
        Helper::Delay(this, SecondsBetweenReports, [this] { hasEndedCountDownBefore = false; });
        FinishCountDown();
    }
}

Task<> BattleChestItemController::FinishCountDown() {
    if (ConfigData::NoInternet()) co_return;
    co_await DataManagerStatic::UpdateBattleChestStatus(_index, BattleChestState::Available, false);
    if (IsAlive()) OnEndCountDown.Raise();
}

int BattleChestItemController::OpenNowPrice() const {
    const auto chest = GetBattleChestItem();
    return chest ? Rules::BattleChestOpenNowPrice(*chest, RequestResponeHandler::UtcNow()) : 0;
}

void BattleChestItemController::OnClickGeneralBtn() {
    QuorUtils::PreventDoubleClickAsync(generalBtn, 1);
    const auto chest = GetBattleChestItem();
    if (!chest || chest->State == BattleChestState::None || TellIfOffline()) return;
    if (OfferDownload(MissingBundlesOfAllCars({"video"}), Bind(this, &BattleChestItemController::OnClickGeneralBtn)))
        return;
    if (chest->State == BattleChestState::Available) {
        BuyChest();
        return;
    }
    const auto wait = QuorUtils::ConvertTime(Rules::BattleChestUnlockHours(chest->Difficulty) * 3600);
    ShowPopupChestInProgress({.BattleChestItem = chest,
                              .Index = _index,
                              .DefaultPrice = OpenNowPrice(),
                              .DefaultTimeTxt = Format(QuorUtils::GetI2("{0}h:{1}m"), wait.Hours, wait.Minutes)});
}

Task<> BattleChestItemController::BuyChest(Action<> whenPaid) {
    const auto slot = GetBattleChestItem();
    if (!slot || TellIfOffline()) co_return;

    const auto opened = *slot;  // The reply empties the slot.
    const int shownPrice = OpenNowPrice();
    const Bill bill{.Costs = {{CurrencyId::Gold, shownPrice}}, .ShortfallId = "103_1_18_" + opened.ChestId.Str()};
    const auto reply = co_await CheckOut(bill, [&] {
        whenPaid();
        return DataManagerStatic::OpenBattleChestAsync(_index);
    });
    if (!reply || !reply->data || reply->data->ChestRewards.IsNull()) co_return;

    if (reply->data->FinalOpenChestPrice != shownPrice)
        Log::Warning("Check why price on server is different from local");
    const auto chest = ConfigData::GetChestItemById(opened.ChestId);
    if (!chest) co_return;
    co_await ShowOpenChestLayer({.ChestRewardData = reply->data->ChestRewards,
                                 .ChestItem = chest,
                                 .IsShowRoomChest = true,
                                 .ChestInstanceID = opened.ChestUniqueId});
}

bool BattleChestItemController::PlayDropAnim() {
    const auto chest = GetBattleChestItem();
    if (!chest || chest->State == BattleChestState::None || chest->HasPlayedAnim || ConfigData::NoInternet())
        return false;

    chest->HasPlayedAnim = true;
    OnPlayDropAnim.Raise();
    return true;
}

Task<> BattleChestItemController::ReportDropAnim() {
    co_await DataManagerStatic::UpdateBattleChestStatus(_index, GetBattleChestItem()->State, true);
}

}  // namespace menu
