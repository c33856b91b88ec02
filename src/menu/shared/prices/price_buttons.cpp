#include "menu/shared/prices/price_buttons.h"

#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/ads/rewarded_ad.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "ui/popups/screen_chores.h"

namespace menu {

DESCRIBE(PriceButtons, FIELD(cashButton), FIELD(goldButton), FIELD(adsButton), FIELD(cashTxt), FIELD(goldTxt),
         FIELD(adsTxt), FIELD(soundCurrency), FIELD(soundEquip), FIELD(soundNotEnoughCurrency), FIELD(OnPress),
         METHOD(PressCash), METHOD(PressGold), METHOD(PressAds), METHOD(Pay));

void PriceButtons::Show(Offer offer) {
    _offer = std::move(offer);
    const auto price = _offer.Price ? _offer.Price : New<Price>();
    GetObject()->SetActive(true);
    cashButton->GetObject()->SetActive(price->Cash > 0);
    goldButton->GetObject()->SetActive(price->Gold > 0);
    adsButton->GetObject()->SetActive(price->Ads > 0);
    cashTxt->SetText(ToText(price->Cash, "N0"));
    goldTxt->SetText(ToText(price->Gold, "N0"));
    const int adsLeft = Rules::AdsLeftToUnlock(*DataManagerStatic::PlayerData(), _offer.AdKind, _offer.Id, *price);
    adsTxt->SetText(Format("{0:00}/{1:00}", adsLeft, price->Ads));
}

Task<> PriceButtons::Pay(PriceType priceType) {
    const auto offer = _offer;  // The player may look at another one before the answer comes.
    if (!offer.Price) co_return;

    const bool isAd = priceType == PriceType::Ads;
    if (isAd && !co_await WatchRewardedAd(offer.Placement)) co_return;
    offer.Report();
    if (!CanPay({Rules::CostsOf(*offer.Price, priceType), offer.ShortfallId, soundNotEnoughCurrency})) co_return;

    bool isDone = false;
    {
        const ResponseCover cover;
        isDone = co_await offer.Send(priceType);
    }
    if (isDone && IsAlive()) PlaySoundBuyEquip();
}

Task<> PriceButtons::PlaySoundBuyEquip() {
    constexpr float PaidSeconds = 0.1f;
    const auto fit = soundEquip;
    SoundManager::Instance()->PlayOneShotFx(soundCurrency);
    co_await WaitSeconds(PaidSeconds);
    SoundManager::Instance()->PlayOneShotFx(fit);
}

}  // namespace menu
