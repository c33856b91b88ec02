#include "menu/workshop/workshop_level_popup.h"

#include "common/text/ui_text_content.h"
#include "data/config/workshop_queries.h"
#include "data/rules/economy/purchases.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/workshop/events.h"
#include "menu/workshop/open.h"
#include "menu/workshop/workshop_tracking.h"
#include "net/store/garage/workshop.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

constexpr float BarSeconds = 0.2f;

bool IsAtMaxLevel() {
    return DataManagerStatic::WorkShopData()->Level >= ConfigData::GetMaxLevelWorkShop();
}

/// A level with a price in gold is paid in gold, any other in cash.
bool IsNextLevelInGold() {
    return ConfigData::GetWorkShopInfoByLevel(DataManagerStatic::WorkShopData()->Level)->PriceUpgrade->Gold > 0;
}

}  // namespace

DESCRIBE(PopupUpgradeWorkShop, FIELD(expBar), FIELD(upgradeCashButton), FIELD(upgradeGoldButton), FIELD(level),
         FIELD(nextLevel), FIELD(goldPriceTxt), FIELD(cashPriceTxt), FIELD(processPercent), FIELD(descText),
         FIELD(levelHint), FIELD(goldIcon), FIELD(cashIcon), FIELD(fxLevelUpgrade), FIELD(upgradeSound),
         FIELD(notEnoughMoneySound), METHOD(HandleExitBtnClicked), METHOD(HandleUpgradeButtonClicked));

void PopupUpgradeWorkShop::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) InitLayer(false);
    });
}

void PopupUpgradeWorkShop::InitLayer(bool isLevelUp) {
    const int current = DataManagerStatic::WorkShopData()->Level;
    const auto name = UITextContent::GetI2("ui_shop_bottom_4") + " ";
    level->SetText(std::to_string(current));
    nextLevel->SetText(name + std::to_string(current) +
                       (IsAtMaxLevel() ? "" : " -> " + name + std::to_string(current + 1)));
    descText->SetText(UITextContent::GetI2(Format("ui_workshop_level_bonus_lv{0}", current)));
    levelHint->SetActive(!IsAtMaxLevel());
    ShowProgress(isLevelUp);
    ShowPrice();
}

void PopupUpgradeWorkShop::ShowProgress(bool isLevelUp) {
    const auto workshop = DataManagerStatic::WorkShopData();
    const auto info = ConfigData::GetWorkShopInfoByLevel(workshop->Level);
    const float progress = IsAtMaxLevel() || info->ExpUpgrade <= 0
                               ? 1
                               : static_cast<float>(workshop->Exp) / static_cast<float>(info->ExpUpgrade);
    processPercent->SetText(IsAtMaxLevel() ? UITextContent::GetI2("ui_maximun")
                                           : std::to_string(static_cast<int>(progress * 100)) + "%");
    Tweens::Kill(expBar);
    if (!isLevelUp) {
        expBar->SetValue(progress);
        return;
    }
    Tweens::SliderValue(expBar, 1, BarSeconds).OnComplete([bar = expBar, progress] { bar->SetValue(progress); });
}

void PopupUpgradeWorkShop::ShowPrice() {
    const bool isMax = IsAtMaxLevel();
    const auto price =
        isMax ? UITextContent::GetI2("ui_garage_tuning_subtab_maxed")
              : ToText(Rules::WorkshopUpgradePrice(*DataManagerStatic::WorkShopData()).GetIntPrice(), "N0");
    goldPriceTxt->SetText(price);
    cashPriceTxt->SetText(price);
    goldIcon->GetObject()->SetActive(!isMax);
    cashIcon->GetObject()->SetActive(!isMax);
    upgradeGoldButton->SetInteractable(!isMax);
    upgradeCashButton->SetInteractable(!isMax);
    upgradeGoldButton->GetObject()->SetActive(IsNextLevelInGold());
    upgradeCashButton->GetObject()->SetActive(!IsNextLevelInGold());
}

void PopupUpgradeWorkShop::HandleExitBtnClicked() {
    WorkShopUtility::TrackingWSEvent("ui_workshop_level_close");
    CloseTopLayer();
}

Task<> PopupUpgradeWorkShop::OnUpgradeWorkShop() {
    WorkShopUtility::TrackingWSEvent(IsNextLevelInGold() ? "ui_workshop_level_buy_gold" : "ui_workshop_level_buy_cash");
    const auto price = Rules::WorkshopUpgradePrice(*DataManagerStatic::WorkShopData());
    const Bill bill{.Costs = Rules::CostsOf(price), .ShortfallId = "103_1_14", .RefusedSound = notEnoughMoneySound};
    const auto reply = co_await CheckOut(bill, [&] {
        SoundManager::Instance()->PlayOneShotFx(upgradeSound);
        return DataManagerStatic::OnUpgradeWorkShop(New<UpgradeWorkShopRequest>({.PriceType = Rules::PaidWith(price)}));
    });
    if (!IsAlive()) co_return;

    InitLayer(static_cast<bool>(reply));
    if (!reply) co_return;
    fxLevelUpgrade->Play();
    EventManager::OnUpgradeWSSuccess.Raise();
}

Task<> ShowPopupUpgradeWorkShop(Action<> onDone) {
    return OpenLayer<PopupUpgradeWorkShop>(
        ShowLayerData::NormalPopup(LayerType::PopupUpgradeWorkShop),
        [](PopupUpgradeWorkShop& popup) { popup.InitLayer(false); }, std::move(onDone));
}

}  // namespace menu
