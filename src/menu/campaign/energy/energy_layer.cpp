#include "menu/campaign/energy/energy_layer.h"

#include "common/flow/busy.h"
#include "common/text/ui_text_content.h"
#include "data/config/shop_queries.h"
#include "data/display/time_texts.h"
#include "data/records/player/player_data.h"
#include "data/records/values/price.h"
#include "data/rules/economy/energy.h"
#include "engine/core/describe.h"
#include "menu/campaign/open.h"
#include "menu/shared/live_values/energy_recovery.h"
#include "net/store/economy/energy.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_helper.h"

namespace menu {
namespace {

constexpr const char* White = "#FFFFFF";
constexpr const char* Red = "#FF0000";
constexpr const char* Full = "#FFDC30";

void TrackEnergy(std::string_view tap) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_topbar_energy_" + std::string(tap));
}

}  // namespace

DESCRIBE(EnergyLayer, FIELD(energyTitleTxt), FIELD(_energyText), FIELD(_countDownText), FIELD(_refillText),
         FIELD(purchaseGO), FIELD(cashGO), FIELD(goldGO), FIELD(cashTxt), FIELD(goldTxt), METHOD(OnWatchAdsButtonClick),
         METHOD(OnBuyEnergyButtonClick), METHOD(OnCloseButtonClick));

void EnergyLayer::InitLayer() {
    _shown = {-1, -1};
    UpdatePurchaseButton();
    EachFrame();
}

void EnergyLayer::EachFrame() {
    EnergyRecovery::Update();
    const auto energy = DataManagerStatic::EnergyData();
    if (!energy) return;

    const auto left = EnergyRecovery::UntilNextPoint();
    _countDownText->SetText(left > TimeSpan() ? TUtilitis::FormatTime(left, TUtilitis::TimeDisplayFormat::Compact)
                                              : "00:00");
    const std::pair now(energy->Amount, energy->MaxEnergy);
    if (std::exchange(_shown, now) != now) ShowEnergyDisplay(*energy);
}

void EnergyLayer::ShowEnergyDisplay(const data::EnergyData& energy) {
    const bool hasSome = energy.Amount > 0;
    energyTitleTxt->SetText(fmt::format("<color={}>{}</color>", hasSome ? White : Red,
                                        UITextContent::GetI2(hasSome ? "ui_main_energy_title" : "ui_main_energy_out")));
    const auto* const color = !hasSome ? Red : energy.Amount < energy.MaxEnergy ? White : Full;
    _energyText->SetText(fmt::format("<color={}>{}</color>/{}", color, energy.Amount, energy.MaxEnergy));
    const int refill = Rules::RefillOf(energy, PriceType::Gold);
    _refillText->SetText(refill > 0 ? fmt::format("+{}", refill) : UITextContent::GetI2("ui_maximun"));
}

void EnergyLayer::UpdatePurchaseButton() {
    const auto price = ConfigData::GetEnergyPrice();
    goldGO->SetActive(price->Gold > 0);
    cashGO->SetActive(price->Cash > 0);
    purchaseGO->SetActive(price->GetPrice() == 0);
    goldTxt->SetText(ToText(price->Gold, "N0"));
    cashTxt->SetText(ToText(price->Cash, "N0"));
}

bool EnergyLayer::TellIfFull() {
    const auto energy = DataManagerStatic::EnergyData();
    if (!energy || !Rules::IsEnergyFull(*energy)) return false;
    PopupOkHelper::ShowPopupEnergyFull();
    return true;
}

void EnergyLayer::OnBuyEnergyButtonClick() {
    TrackEnergy("buy10");
    if (!_isBusy && !TellIfFull()) HandleBuyEnergyButtonClick();
}

void EnergyLayer::HandleBuyEnergyButtonClick() {
    const auto price = ConfigData::GetEnergyPrice();
    Refill(Rules::PaidWith(*price), {.Costs = Rules::CostsOf(*price), .ShortfallId = "103_1_16"});
}

void EnergyLayer::OnWatchAdsButtonClick() {
    TrackEnergy("get1byads");
    if (!_isBusy && !TellIfFull()) Refill(PriceType::Ads, {.Ad = RewardedVideoType::FreeEnergy});
}

Task<> EnergyLayer::Refill(PriceType payment, Bill bill) {
    const Busy refilling(_isBusy);
    const auto reply =
        co_await CheckOut(bill, [=] { return DataManagerStatic::BuyEnergy(New<BuyEnergyRequest>({payment})); });
    if (!reply) co_return;

    if (Rules::IsEnergyFull(*DataManagerStatic::EnergyData())) co_await CloseLayer(LayerType::EnergyLayer);
}

void EnergyLayer::OnCloseButtonClick() {
    CloseTopLayer();
}

Task<> ShowEnergyLayer(Action<> onDone) {
    return OpenLayer<EnergyLayer>(
        ShowLayerData::NormalPopup(LayerType::EnergyLayer), [](EnergyLayer& layer) { layer.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
