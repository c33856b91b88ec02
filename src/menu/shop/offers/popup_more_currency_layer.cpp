#include "menu/shop/offers/popup_more_currency_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/shop_queries.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/records/quest/routine_trigger.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/shared/rewards/open.h"
#include "net/store/economy/free_rewards.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

/// What one ad gives; 0 without an offer.
int AmountOfAnAd(CurrencyId currency) {
    const auto offer = ConfigData::GetMoreCurrencyDailyData(currency);
    return offer ? offer->CurrencyLimit : 0;
}

bool CanAdCloseGap(CurrencyId currency, std::int64_t gap) {
    const auto offer = ConfigData::GetMoreCurrencyDailyData(currency);
    if (!offer || offer->CurrencyLimit < gap) return false;

    const auto taken = currency == CurrencyId::Gold ? DataManagerStatic::MoreCurrencyGoldTrigger()
                                                    : DataManagerStatic::MoreCurrencyCashTrigger();
    return static_cast<bool>(offer->Trigger(taken, RequestResponeHandler::UtcNow()));
}

}  // namespace

DESCRIBE(MiniGoldPack, FIELD(packNameTxt), FIELD(rewardTxt), METHOD(OnWatchAdsClick));
DESCRIBE(PopupMoreCurrencyLayer, FIELD(packNameTxt), FIELD(background), FIELD(bgSprites), FIELD(_missingText),
         FIELD(_adsPack), FIELD(_noAdsNote), METHOD(HidePopup));

void MiniGoldPack::InitAdsPack(int moneyLeft, CurrencyId currencyId) {
    _moneyLeft = moneyLeft;
    _currencyId = currencyId;
    rewardTxt->SetText(ToText(AmountOfAnAd(currencyId), "N0"));
    packNameTxt->SetText(
        UITextContent::GetI2(currencyId == CurrencyId::Gold ? "qeb.vantor.gold.ads" : "qeb.vantor.cash.ads"));
}

Task<> MiniGoldPack::WatchAds() {
    const auto currency = _currencyId;
    const auto request = New<GetMoreCurrencyRequestData>({.CurrencyType = currency, .RequireAmount = _moneyLeft});
    const auto reply = co_await CheckOut({.Ad = RewardedVideoType::ad_more_gold},
                                         [=] { return DataManagerStatic::UpdateMoreCurrencyByAds(request); });
    if (!reply) co_return;

    CloseLayer(LayerType::PopupMoreCurrencyLayer);
    const auto reward = New<RewardItem>(
        {.RewardType = RewardType::Currency, .ItemId = static_cast<int>(currency), .Quantity = AmountOfAnAd(currency)});
    PopupReward::Show({reward}, ApiList::GetMoreCurrencyByAds, "", false);
}

void PopupMoreCurrencyLayer::WhenCreated() {
    LayerBase::WhenCreated();
    // The player may have been given what was missing.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) HidePopup();
    });
}

void PopupMoreCurrencyLayer::SetupData(const NotEnoughCurrencyData& data) {
    const bool isGold = data.CurrencyId == CurrencyId::Gold;
    // The server may know of less than the device does.
    const bool isShort = data.CurrentValue < data.RequiredValue;
    const std::int64_t gap = data.RequiredValue - (isShort ? data.CurrentValue : 0);
    packNameTxt->SetText(UITextContent::GetI2(isGold ? "Shop/MoreGold" : "Shop/MoreCash"));
    background->SetSprite(bgSprites.at(isGold ? 0 : 1));
    _missingText->SetText(ToText(gap, "N0"));

    const bool hasOffer = CanAdCloseGap(data.CurrencyId, gap);
    _adsPack->GetObject()->SetActive(hasOffer);
    _noAdsNote->SetActive(!hasOffer);
    if (hasOffer) _adsPack->InitAdsPack(static_cast<int>(gap), data.CurrencyId);

    popupNameFirebase = isGold ? "not_enough_gold_popup" : "not_enough_cash_popup";
    if (data.PopupID.IsNullOrEmpty()) return;
    popupIDFirebase = data.PopupID;
    FirebaseManager::LogPopUp_OnShowUp(popupIDFirebase, popupNameFirebase);
}

void PopupMoreCurrencyLayer::HidePopup() {
    FirebaseManager::LogPopUp_OnClose(popupIDFirebase, popupNameFirebase, false);
    CloseLayer(LayerType::PopupMoreCurrencyLayer);
}

Task<> ShowPopupMoreCurrencyLayer(NotEnoughCurrencyData shortfall, Action<> onDone) {
    return OpenLayer<PopupMoreCurrencyLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupMoreCurrencyLayer),
        [shortfall](PopupMoreCurrencyLayer& popup) { popup.SetupData(shortfall); }, std::move(onDone));
}

}  // namespace menu
