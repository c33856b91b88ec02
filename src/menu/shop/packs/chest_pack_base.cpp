#include "menu/shop/packs/chest_pack_base.h"

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "data/display/names.h"
#include "data/records/api/api_list.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/quest_config.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/economy/currency.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/analytics/analytics.h"
#include "services/analytics/tracking.h"
#include "services/user/user_data.h"
#include "ui/icons/item_pictures.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

/// Begins the id by which the popup before a race knows its chest.
constexpr std::string_view CombatPowerPopup = "103_2_17_";

std::string InCapitals(std::string_view term) {
    return Strings::ToUpper(UITextContent::GetI2(term));
}

void TrackCombatPowerPopup() {
    FirebaseManager::LogTrackingPlayerActionOnCombatPowerPopup(
        UserData::Current().CurrentTriggerStartRaceSessionID.Str(),
        std::to_string(UserData::MapSelectedOnSectionIndex() + 1), UserData::GetGameId(), "open accessories chest");
}

const char* InfoKeyOf(const String& chestId) {
    if (ConfigData::IsFreeChestInShop(chestId)) return "ui_shop_crate_info_dailycrate";
    if (ConfigData::IsCarChest(chestId)) return "ui_shop_crate_info_carscrate";
    return ConfigData::IsAccessoryChest(chestId) ? "ui_shop_crate_info_accessoriescrate" : nullptr;
}

}  // namespace

DESCRIBE(ChestPackBase, FIELD(_chestName), FIELD(_detailButton).Optional(), FIELD(_content).Optional(),
         FIELD(_chestImage), METHOD(ShowDetailChest));

void ChestPackBase::SetData(Shared<ChestItem> chestItem, String popupID) {
    _chestItem = std::move(chestItem);
    this->popupID = std::move(popupID);
    _chestName->SetText(InCapitals(_chestItem->Name));
    SetTextButton();
    ui::ShowLatest(_chestImage, "Sprite/Chest/" + ConfigData::GetChestSpriteName(_chestItem->ChestId).Str(),
                   _pictureLoad);
    UpdateChestContext();
}

void ChestPackBase::ButtonSetActive(bool isActive) {
    if (_detailButton) _detailButton->SetInteractable(isActive);
}

void ChestPackBase::ShowDetailChest() {
    if (const auto* const key = InfoKeyOf(_chestItem->ChestId))
        FirebaseManager::FirebaseUITrackingLog("ui_shop", String(key));
    ShowPopupChestInfoLayer({.ChestItem = _chestItem});
}

Task<> ChestPackBase::OpenChestWithPrice(int amount, bool purchaseX10FromOpenChestLayer, bool openChestByWatchingAds) {
    ButtonSetActive(false);
    try {
        co_await Open(amount, purchaseX10FromOpenChestLayer, openChestByWatchingAds);
    } catch (const Error& error) {
        Log::Error("Opening a chest: {}", error.what());
    }
    if (IsAlive()) ButtonSetActive(true);
}

Task<bool> ChestPackBase::Open(int amount, bool purchaseX10FromOpenChestLayer, bool openChestByWatchingAds) {
    const auto chest = _chestItem;
    const auto& chestId = chest->ChestId;
    const std::int64_t gold = std::int64_t{chest->Price} * amount;
    if (NoInternetHelper::CheckNoInternet()) co_return false;
    if (popupID.Str().find(CombatPowerPopup) != std::string::npos) TrackCombatPowerPopup();
    if (OfferDownload(MissingBundlesOfAllCars({"video"}),
                      Bind(this, [this, amount] { OpenChestWithPrice(amount, false, false); })))
        co_return false;
    Bill bill{.Costs = {{CurrencyId::Gold, gold}},
              .ShortfallId = popupID.IsNull() ? String("103_1__6_" + chestId.Str()) : popupID};
    if (openChestByWatchingAds) bill.Ad = RewardedVideoType::ad_free_chest;
    const auto reply = co_await CheckOut(bill, [&] {
        const auto request =
            New<OpenChestRequestData>({.ChestType = chest->ChestType, .ChestAmount = amount, .ChestId = chestId});
        return DataManagerStatic::OpenChest(request, New<Price>({.Gold = static_cast<int>(gold)}),
                                            purchaseX10FromOpenChestLayer ? String(ApiList::OpenChest) : String());
    });
    if (!reply || !reply->data) co_return false;

    if (ConfigData::IsFreeChestInShop(chestId)) {
        DataManagerStatic::UpdateQuestResponseData({QuestKeyType::OpenChestFreeShop});
        if (!openChestByWatchingAds)
            DataManagerStatic::LogSpendVirtualCurrency("Gold", 0, ApiList::OpenChest, chestId, amount);
    }
    if (IsAlive()) HandleSuccessfulResponse();
    co_await Covered(ShowOpenChestLayer(
        {.ChestRewardData = reply->data->ChestReward, .ChestPack = Weak<IChestPack>(this), .ChestItem = chest}));
    EventManager::OnOpenChestPackDone.Raise(reply->data);
    co_return true;
}

namespace ChestProgress {

std::string GetHighestQualityLevelText(Quality quality) {
    const auto colored = [](std::string_view color, const std::string& text) {
        return fmt::format("<color={}>{}</color>", color, text);
    };
    if (quality == Quality::Legendary) return colored("#F2BA00", InCapitals("ui_utility_legendary"));
    if (quality == Quality::Epic) return colored("#E071FD", InCapitals("ui_utility_epic"));
    const bool hasName = quality != Quality::None;
    return colored("#FFFFFF", Strings::ToUpper(hasName ? TUtilitis::GetQualityTxt(quality) : EnumName(quality)));
}

std::string LineOf(std::string_view kindTerm, Quality quality, int openingsLeft) {
    return UITextContent::StringFormat(
        UITextContent::GetI2("ui_shop_chest_des"), kindTerm.empty() ? std::string() : InCapitals(kindTerm),
        GetHighestQualityLevelText(quality), fmt::format("<color=#F2BA00>{}</color>", openingsLeft));
}

std::string HighestQualityLine(const String& chestId) {
    const int openingsLeft =
        ConfigData::GetRequiredAttemptsForHighestQuality(chestId) - DataManagerStatic::GetOpenChestAttemptById(chestId);
    if (ConfigData::IsCarChest(chestId) || ConfigData::IsBannerChest(chestId))
        return LineOf("ui_shop_chest_car_des", ConfigData::GetHighestQualityCarChestById(chestId), openingsLeft);
    if (ConfigData::IsAccessoryChest(chestId))
        return LineOf("ui_shop_chest_accessories_des", ConfigData::GetHighestQualityAccessoryChestById(chestId),
                      openingsLeft);
    return LineOf({}, Quality::None, openingsLeft);
}

}  // namespace ChestProgress
}  // namespace menu
