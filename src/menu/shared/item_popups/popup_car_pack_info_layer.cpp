#include "menu/shared/item_popups/popup_car_pack_info_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/values/unlock_object.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shared/ads/rewarded_ad.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "menu/shared/items/car_screen_state.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/rewards/open.h"
#include "menu/tuning/open.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "services/events/inventory_events.h"
#include "services/sound/sound_manager.h"
#include "services/time/server_clock.h"
#include "ui/popups/currency_shortfall.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/screen_chores.h"

namespace menu {
namespace {

void PlayIfAny(Weak<AudioClip> clip) {
    if (const auto sounds = SoundManager::Instance(); clip && sounds) sounds->PlayOneShotFx(clip);
}

void TrackInGarage(const std::string& key) {
    if (CarScreenState::Current().LayerOpen == LayerType::GarageLayer) GarageUtilities::TrackingGarageEvent(key);
}

}  // namespace

DESCRIBE(CarPayloadInfoItem, FIELD(payloadCapacityGO), FIELD(payloadCapacityTxt), FIELD(payloadDescription),
         METHOD(HandleClickPayloadCapacity));
DESCRIBE(PopupCarPackInfoLayer, FIELD(carNameTxt), FIELD(carSubNameTxt), FIELD(_sheet), FIELD(carPayloadInfoItem),
         FIELD(goldButton), FIELD(cashButton), FIELD(adsButton), FIELD(goldPriceTxt), FIELD(cashPriceTxt),
         FIELD(adsCountTxt), FIELD(adsIcon), FIELD(purchasedGO), FIELD(lockButton), FIELD(lockTxt),
         FIELD(descriptionItem), FIELD(closeButton), FIELD(soundCurrency), FIELD(soundNotEnoughMoney),
         METHOD(OnBuyCarPackByGold), METHOD(ClosePopup), METHOD(OnBuyCarPackByCash), METHOD(OnWatchAdsClick),
         METHOD(ShowPopupLock), METHOD(CombatSkillInfoBtn));
DESCRIBE(PopupCarPackCombatItem, FIELD(combatItemElement), METHOD(OnMainButtonClick));

void CarPayloadInfoItem::UpdatePayloadCapacity(const Shared<CarData>& carData) {
    const int capacity = carData ? ConfigData::GetCarPayloadCapacity(carData) : 0;
    payloadCapacityGO->SetActive(capacity != 0);
    payloadCapacityTxt->SetText("0/" + std::to_string(capacity));
}

void CarPayloadInfoItem::HandleClickPayloadCapacity() {
    payloadDescription->ShowDescription(UITextContent::GetI2("Items/Payload"));
}

void PopupCarPackInfoLayer::SetupData(const PopupCarPackInfoData& layerData) {
    if (!layerData.CarPack) return;

    CarPack = layerData.CarPack;
    CarData = CarPack->CarData;
    CarInfo = ConfigData::GetCarById(CarData->Id);
    carNameTxt->SetText(TUtilitis::GetCarTypeTxt(CarInfo->Type));
    carSubNameTxt->SetText(CarInfo->Name);
    _sheet->SetupData(CarData, false);
    carPayloadInfoItem->UpdatePayloadCapacity(CarData);

    const bool isOnSale = CarPack->Id != 0 && !layerData.HideAllButton;
    closeButton->SetActive(!layerData.HideAllButton);
    HidePrices();
    if (isOnSale) SetupCarPrice();
}

void PopupCarPackInfoLayer::HidePrices() {
    for (const auto& button : {goldButton, cashButton, adsButton, lockButton}) button->GetObject()->SetActive(false);
    purchasedGO->SetActive(false);
}

void PopupCarPackInfoLayer::SetupCarPrice() {
    HidePrices();
    if (DataManagerStatic::PlayerData()->CarPackOwned.Contains(CarPack->Id)) return purchasedGO->SetActive(true);

    if (Rules::IsCarPackOnOffer(DataManagerStatic::PlayerData(), *CarPack)) {
        SetupButton();
    } else {
        SetupItemLock();
    }
}

void PopupCarPackInfoLayer::SetupButton() {
    const auto& price = *CarPack->Price;
    cashButton->GetObject()->SetActive(price.Cash > 0);
    cashPriceTxt->SetText(ToText(price.Cash, "N0"));
    goldButton->GetObject()->SetActive(price.Gold > 0);
    goldPriceTxt->SetText(ToText(price.Gold, "N0"));
    adsButton->GetObject()->SetActive(price.Ads > 0);
    SetupAdsButton();
}

void PopupCarPackInfoLayer::SetupAdsButton() {
    const auto& player = *DataManagerStatic::PlayerData();
    const auto& price = *CarPack->Price;
    const bool canWatch =
        Rules::CanWatchUnlockAd(player, AdUnlockType::CarPack, CarPack->Id, price, RequestResponeHandler::UtcNow());
    const int adsLeft = Rules::AdsLeftToUnlock(player, AdUnlockType::CarPack, CarPack->Id, price);
    adsCountTxt->SetText(canWatch ? fmt::format("{:02}/{:02}", adsLeft, price.Ads)
                                  : UITextContent::GetI2("ui_ads_tomorrow"));
    adsIcon->SetActive(canWatch);
    adsButton->SetInteractable(canWatch);
}

void PopupCarPackInfoLayer::SetupItemLock() {
    lockButton->GetObject()->SetActive(true);
    lockTxt->SetText(LockText());
}

std::string PopupCarPackInfoLayer::LockText() const {
    const auto& rule = *CarPack->UnlockRequirement;
    if (rule.UnlockMethod == UnlockMethod::Level)
        return UITextContent::StringFormat(UITextContent::GetI2("ui_lv"), rule.UserLevel);
    if (rule.UnlockMethod != UnlockMethod::ItemKey)
        return UITextContent::StringFormat(UITextContent::GetI2("ui_main_bottom_3"), rule.Stage);

    const auto keyPack = ConfigData::GetCarPackById(rule.ItemKeyIds.First());
    const auto keyCar = keyPack ? ConfigData::GetCarById(keyPack->CarData->Id) : nullptr;
    if (!keyCar) return "Config error";
    return UITextContent::StringFormat(QuorUtils::GetI2("ui_garage_car_pack_item_lock"), keyCar->Name);
}

void PopupCarPackInfoLayer::ShowPopupLock() {
    const auto rule = CarPack->UnlockRequirement;
    if (!rule) return;

    const auto text = [&] {
        switch (rule->UnlockMethod) {
            case UnlockMethod::ItemKey: return UITextContent::GetI2("ui_garage_car_pack_item_lock_details");
            case UnlockMethod::Level:
                return UITextContent::StringFormat(UITextContent::GetI2("ui_feedback_unlockfeature_2"), CarInfo->Name,
                                                   rule->UserLevel);
            default: return UITextContent::StringFormat(UITextContent::GetI2("ui_main_bottom_4"), rule->Stage);
        }
    };
    descriptionItem->ShowDescription(text());
}

void PopupCarPackInfoLayer::CombatSkillInfoBtn() {
    TrackInGarage(fmt::format("ui_garage_buycar_detail_car{}_skill", CarInfo->Id));
    OnShowCarCombatSkillInfo(CarData, false);
}

void PopupCarPackInfoLayer::OnShowCombatItemInfo(const Shared<CombatItemLevel>& combatItemLevel) {
    if (!combatItemLevel) return;

    TrackInGarage(fmt::format("ui_garage_buycar_detail_car{}_item", CarInfo->Id));
    menu::OnShowCombatItemInfo(combatItemLevel, false);
}

void PopupCarPackInfoLayer::TrackingBuyCarPack() const {
    TrackOnCarScreen("ui_garage_buycar_buy_car{0}",
                     "ui_mainmenu_prerace_map{0}_stage{1}_changecar_buycar_detail_car{2}", CarInfo->Id);
}

Task<> PopupCarPackInfoLayer::Buy(PriceType priceType) {
    TrackingBuyCarPack();
    if (!CheckCarBundles(CarData->Id, Bind(this, [this, priceType] { Buy(priceType); }))) co_return;

    const auto& player = *DataManagerStatic::PlayerData();
    const auto& price = *CarPack->Price;
    if (Rules::CheckBalance(player, price, priceType) != ReturnCode::OK) {
        const bool isGold = priceType == PriceType::Gold;
        PopupNotEnoughCurrency::Open({.CurrencyId = isGold ? CurrencyId::Gold : CurrencyId::Cash,
                                      .CurrentValue = isGold ? player.Gold : player.Cash,
                                      .RequiredValue = isGold ? price.Gold : price.Cash});
        PlayIfAny(soundNotEnoughMoney);
        co_return;
    }
    if (NoInternetHelper::CheckNoInternet()) co_return;

    PlayIfAny(soundCurrency);
    co_await SendPurchase(priceType);
}

/// The download comes first, so that no ad is watched in vain.
Task<> PopupCarPackInfoLayer::BuyByAd() {
    TrackingBuyCarPack();
    if (!CheckCarBundles(CarData->Id, Bind(this, &PopupCarPackInfoLayer::OnWatchAdsClick))) co_return;
    if (!co_await WatchRewardedAd(RewardedVideoType::ad_free_car_pack) || !IsAlive()) co_return;

    co_await SendPurchase(PriceType::Ads);
}

Task<> PopupCarPackInfoLayer::SendPurchase(PriceType priceType) {
    ApiReply<Shared<BuyCarPackResponse>> reply;
    {
        const ResponseCover cover;
        reply = co_await DataManagerStatic::OnBuyCarPack(
            New<BuyCarPackRequest>({.PackId = CarPack->Id, .PriceType = priceType}));
    }
    if (!IsAlive() || !reply || reply->returnCode != ReturnCode::OK) co_return;

    if (priceType != PriceType::Ads || (reply->data && reply->data->CarData)) {
        co_await OnBuyCarPackSuccess();
    } else {
        SetupCarPrice();
        EventManager::OnBuyCarPackSuccess.Raise();
    }
}

Task<> PopupCarPackInfoLayer::OnBuyCarPackSuccess() {
    co_await CloseLayer(LayerType::PopupCarPackInfoLayer);
    co_await NextFrame();
    EventManager::OnBuyCarPackSuccess.Raise();

    Action<> goOn;
    if (LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::PlayMatchLayer))
        goOn = [] { ShowUpgradeCarLayer({}, {}); };
    co_await ShowPopupCarRewardLayer(CarData, goOn, {}, ShowLayerType::PopupFullScreen);
}

void PopupCarPackCombatItem::OnMainButtonClick() {
    GetObject()->FindInParents<PopupCarPackInfoLayer>()->OnShowCombatItemInfo(combatItemElement->Data);
}

Task<> ShowPopupCarPackInfoLayer(Shared<CarPack> carPack, bool isHideAllButton, Action<> onDone) {
    const PopupCarPackInfoData shown{std::move(carPack), isHideAllButton};
    return OpenLayer<PopupCarPackInfoLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupCarPackInfoLayer),
        [shown](PopupCarPackInfoLayer& popup) { popup.SetupData(shown); }, std::move(onDone));
}

}  // namespace menu
