/*
 * Shows one car pack as owned, locked or for sale, and carries out its purchase. SetupButton works
 * out the state and gives Buy to the price buttons. Buy checks the car's bundles, goes through the
 * checkout and starts PresentPurchase, which raises OnBuyCarPackSuccess; on that event the offers
 * that hold a pack run SetupButton again. The place decides the ad kind, the ad placement and the
 * server call, and whether a popup has to close before the car is presented.
 */
#include "menu/shared/car_packs/car_pack_offer.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/values/unlock_object.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/rewards/open.h"
#include "menu/tuning/open.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE_ENUM(CarPackPlace, Garage, BeforeRace, Popup);
DESCRIBE(CarPackOffer, FIELD(_place), FIELD(_priceButtons), FIELD(lockButton), FIELD(lockTxt), FIELD(purchasedGO),
         FIELD(purchasedTxt), FIELD(dimLockGO).Optional(), FIELD(descriptionItem).Optional(), METHOD(OnShowPopupDes));

namespace {

// Garage and Popup share a kind, so an ad unlock found for a pack in one is found in the other as
// well.
AdUnlockType AdKind(CarPackPlace place) {
    return place == CarPackPlace::BeforeRace ? AdUnlockType::CarPack2 : AdUnlockType::CarPack;
}

RewardedVideoType AdPlacement(CarPackPlace place) {
    using enum RewardedVideoType;
    return place == CarPackPlace::Garage       ? ad_free_car_pack1
           : place == CarPackPlace::BeforeRace ? ad_free_car_pack2
                                               : ad_free_car_pack;
}

/// The car is presented, and every offer shows what can be bought now.
Task<> PresentPurchase(Shared<CarData> car, CarPackPlace place) {
    // Without a car the popup stays open, so the player can go on watching ads there.
    if (car && place == CarPackPlace::Popup) co_await CloseLayer(LayerType::PopupCarPackInfoLayer);
    EventManager::OnBuyCarPackSuccess.Raise();
    if (!car || !LayerManager::Instance()) co_return;  // More ads are needed before it comes, or a race has begun.

    Action<> onHide;
    // Only with PlayMatchLayer in the last stack does hiding the reward lead on to the upgrade
    // screen, opened for this very car by its instance id.
    if (LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::PlayMatchLayer))
        onHide = [id = car->InstanceID] { ShowUpgradeCarLayer({.CarInstanceId = id}, {.CarInstanceId = id}); };
    ShowPopupCarRewardLayer(car, onHide, {}, ShowLayerType::PopupFullScreen);
}

}  // namespace

void TrackingBuyCarPack(int carId) {
    TrackOnCarScreen("ui_garage_buycar_buy_car{0}",
                     "ui_mainmenu_prerace_map{0}_stage{1}_changecar_buycar_detail_car{2}", carId);
}

void CarPackOffer::WhenCreated() {
    EventManager::OnBuyCarPackSuccess += Bind(this, [this] {
        // The parameter is a copy of the pointer, so the member can be passed to the method that
        // reassigns it.
        if (CarPack) SetupButton(CarPack);
    });
}

void CarPackOffer::SetupButton(Shared<data::CarPack> pack) {
    CarPack = std::move(pack);
    const auto player = DataManagerStatic::PlayerData();
    const bool isOwned = Rules::HasCarPack(*player, *CarPack);
    // A pack that is owned or has an ad unlock on record counts as open even when it is not on
    // offer.
    const bool isOpen = isOwned || Rules::FindAdUnlock(*player, AdKind(_place), CarPack->Id) ||
                        Rules::IsCarPackOnOffer(player, *CarPack);
    lockButton->GetObject()->SetActive(!isOpen);
    if (dimLockGO) dimLockGO->SetActive(!isOpen);
    if (!isOpen) lockTxt->SetText(LockText());
    purchasedGO->SetActive(isOwned);
    // Owning the pack and having the car are separate questions. When the pack is owned but no car
    // of its model is in the garage, the text says that it was bought before.
    const auto isOfPack = [&](const auto& car) { return car->Id == CarPack->CarData->Id; };
    purchasedTxt->SetText(
        UITextContent::GetI2(player->CarDatas.Any(isOfPack) ? "Garage/Owned" : "Garage/BoughtBefore"));
    if (!isOpen || isOwned) return _priceButtons->Hide();

    const auto id = CarPack->Id;
    _priceButtons->Show({.Price = CarPack->Price,
                         .AdKind = AdKind(_place),
                         .Id = id,
                         .Placement = AdPlacement(_place),
                         .ShortfallId = _place == CarPackPlace::Popup ? "" : "103_{0}_3g_" + std::to_string(id),
                         .Buy = Bind(this, &CarPackOffer::Buy)});
}

std::string CarPackOffer::LockText() const {
    // Needs a pack with an UnlockRequirement. SetupButton asks for the text only while the pack is
    // not open.
    const auto& rule = *CarPack->UnlockRequirement;
    if (rule.UnlockMethod == UnlockMethod::Level)
        return UITextContent::StringFormat(UITextContent::GetI2("ui_lv"), rule.UserLevel);
    // Every method other than Level and ItemKey is worded as a stage to reach.
    if (rule.UnlockMethod != UnlockMethod::ItemKey)
        return UITextContent::StringFormat(UITextContent::GetI2("ui_main_bottom_3"), rule.Stage);

    // The key is the id of another pack, and the text names the car of that pack. Only the first
    // key is named, even if the rule lists several.
    const auto keyPack = ConfigData::GetCarPackById(rule.ItemKeyIds.First());
    const auto keyCar = keyPack ? ConfigData::GetCarById(keyPack->CarData->Id) : nullptr;
    if (!keyCar) return "Config error";
    return UITextContent::StringFormat(UITextContent::GetI2("ui_garage_car_pack_item_lock"), keyCar->Name);
}

void CarPackOffer::OnShowPopupDes() {
    const auto rule = CarPack->UnlockRequirement;
    if (!rule || !descriptionItem) return;

    const auto explain = [&](std::string_view term, int number) {
        descriptionItem->ShowDescription(UITextContent::StringFormat(UITextContent::GetI2(term), number));
    };
    if (rule->UnlockMethod == UnlockMethod::ItemKey) return explain("ui_garage_car_pack_item_lock_details", 0);
    if (rule->UnlockMethod == UnlockMethod::Level) return explain("Garage/PackOpensAtLevel", rule->UserLevel);
    explain("ui_main_bottom_4", rule->Stage);
}

Task<bool> CarPackOffer::Buy(PriceType priceType, Bill bill) {
    const auto pack = CarPack;  // The list may give this row another one before the answer comes.
    // Copied like the pack, so that nothing after the wait has to read a member.
    const auto place = _place;
    TrackingBuyCarPack(pack->CarData->Id);
    // This attempt ends with false when bundles are missing, so the download has to start the
    // payment again from the beginning.
    const auto buyLater = Bind(_priceButtons, [priceType, buttons = _priceButtons] { buttons->Pay(priceType); });
    if (!CheckCarBundles(pack->CarData->Id, buyLater)) co_return false;
    // Paying with an ad skips this test, and so do the other places.
    if (!bill.Ad && place == CarPackPlace::Popup && NoInternetHelper::CheckNoInternet()) co_return false;

    const auto reply = co_await CheckOut(bill, [=] {
        const auto request = New<BuyCarPackRequest>({.PackId = pack->Id, .PriceType = priceType});
        return place == CarPackPlace::BeforeRace ? DataManagerStatic::OnBuyCar(request)
                                                 : DataManagerStatic::OnBuyCarPack(request);
    });
    // Not awaited, so the result goes back without waiting for the reward. A reply without a car
    // is still an accepted payment, and Buy returns true for it.
    if (reply) PresentPurchase(reply->data ? reply->data->CarData : nullptr, place);
    co_return static_cast<bool>(reply);
}

}  // namespace menu
