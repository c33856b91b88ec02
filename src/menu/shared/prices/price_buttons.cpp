#include "menu/shared/prices/price_buttons.h"

#include "common/text/ui_text_content.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "net/store/player.h"
#include "services/sound/sound_manager.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(PriceButtons, FIELD(cashButton), FIELD(goldButton), FIELD(adsButton), FIELD(cashTxt), FIELD(goldTxt),
         FIELD(adsTxt), FIELD(adsIcon), FIELD(soundCurrency), FIELD(soundEquip).Optional(),
         FIELD(soundNotEnoughCurrency), FIELD(OnPress), METHOD(PressCash), METHOD(PressGold), METHOD(PressAds),
         METHOD(Pay));

void PriceButtons::Show(Offer offer) {
    _offer = std::move(offer);
    const auto price = _offer.Price ? _offer.Price : New<Price>();
    GetObject()->SetActive(true);
    cashButton->GetObject()->SetActive(price->Cash > 0);
    goldButton->GetObject()->SetActive(price->Gold > 0);
    adsButton->GetObject()->SetActive(price->Ads > 0);
    cashTxt->SetText(ToText(price->Cash, "N0"));
    goldTxt->SetText(ToText(price->Gold, "N0"));
    ShowAds(*price);
}

void PriceButtons::ShowAds(const data::Price& price) {
    const auto& player = *DataManagerStatic::PlayerData();
    const auto now = RequestResponeHandler::UtcNow();
    const bool canWatch = Rules::CanWatchUnlockAd(player, _offer.AdKind, _offer.Id, price, now);
    const int adsLeft = Rules::AdsLeftToUnlock(player, _offer.AdKind, _offer.Id, price);
    adsTxt->SetText(canWatch ? Format("{0:00}/{1:00}", adsLeft, price.Ads) : UITextContent::GetI2("ui_ads_tomorrow"));
    adsIcon->SetActive(canWatch);
    adsButton->SetInteractable(canWatch);
    _restsUntil = canWatch ? std::nullopt : std::optional(now.Date().AddDays(1));
}

void PriceButtons::EachFrame() {
    if (_restsUntil && RequestResponeHandler::UtcNow() >= *_restsUntil) ShowAds(*_offer.Price);
}

Task<> PriceButtons::Pay(PriceType priceType) {
    const auto offer = _offer;  // The player may look at another one before the answer comes.
    if (!offer.Price) co_return;

    Bill bill{.Costs = Rules::CostsOf(*offer.Price, priceType),
              .ShortfallId = offer.ShortfallId,
              .RefusedSound = soundNotEnoughCurrency,
              .Report = offer.Report};
    if (priceType == PriceType::Ads) bill.Ad = offer.Placement;
    if (co_await offer.Buy(priceType, bill) && IsAlive()) PlaySoundBuyEquip(!bill.Ad);
}

Task<> PriceButtons::PlaySoundBuyEquip(bool isPaid) {
    constexpr float PaidSeconds = 0.1f;
    const auto fit = soundEquip;
    if (isPaid) {
        SoundManager::Instance()->PlayOneShotFx(soundCurrency);
        co_await WaitSeconds(PaidSeconds);
    }
    SoundManager::Instance()->PlayOneShotFx(fit);
}

}  // namespace menu
