#include "menu/workshop/fuse_panel.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/workshop/events.h"
#include "menu/workshop/workshop_tracking.h"
#include "ui/icons/item_pictures.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(WSFuseRate, FIELD(fuseRateGO), FIELD(hintGO), FIELD(maxFuseRateSignGO), FIELD(fuseRateText));
DESCRIBE(WSFuseMainSlot, FIELD(accessoryDataItem), FIELD(carIconImg), FIELD(itemInfoGO), FIELD(emptyStateGO),
         FIELD(removeSlotButton).Optional(), FIELD(fuseSuccessVfx).Optional());
DESCRIBE(WSFuseQuality, FIELD(accessoryQualityDisplaySO), FIELD(preQualityBGImg), FIELD(preQualityText),
         FIELD(nextQualityBGImg), FIELD(nextQualityText), FIELD(arrowGO));
DESCRIBE(WSLockFuseQuality, FIELD(lockGO), FIELD(lockText));
DESCRIBE(WSFuseInfoManager, FIELD(infoPanelGO), FIELD(emptyStateGO), FIELD(wsFuseMainSlot), FIELD(wsFuseUpgrade),
         FIELD(wsFuseQuality), FIELD(wsFuseRate), FIELD(fuseFigures), FIELD(legendarySignGO));

void WSFuseRate::UpdateFuseRate(const FuseSelection& selection) {
    const auto chance = selection.Chance();
    const bool isFusible = selection.HasMain() && !selection.IsMainLegendary();
    const bool isShown = isFusible && (chance.Capped() != chance.Base || chance.IsFull());
    fuseRateGO->SetActive(isShown);
    hintGO->SetActive(isFusible && !isShown);
    maxFuseRateSignGO->SetActive(isFusible && chance.IsFull());
    fuseRateText->SetText(std::to_string(static_cast<int>(chance.Capped())) + "%");

    if (chance.Rate > chance.Max && chance.Rate > _lastFuseRate) PlayOverRateAnim();
    _lastFuseRate = chance.Rate;
}

void WSFuseRate::PlayOverRateAnim() {
    constexpr float HalfBlink = 1 / 12.0f;
    constexpr int Blinks = 3;
    Tweens::Kill(fuseRateText);
    fuseRateText->SetColor(_fuseRateTxtColor);
    Tweens::Tint(fuseRateText, Colors::Red, HalfBlink).Repeat(2 * Blinks, Loop::Yoyo);
}

void WSFuseMainSlot::WhenCreated() {
    QuorUtils::TryAddListener(removeSlotButton, Bind(this, &WSFuseMainSlot::OnRemoveFuseMainItem));
    EventManager::OnWorkShopChangeViewState += Bind(this, &WSFuseMainSlot::ChangeViewState);
    EventManager::PlayEffectFuseSuccess += Bind(this, &WSFuseMainSlot::PlayFuseSuccess);
}

void WSFuseMainSlot::WhenDestroyed() {
    EventManager::OnWorkShopChangeViewState -= Bind(this, &WSFuseMainSlot::ChangeViewState);
    EventManager::PlayEffectFuseSuccess -= Bind(this, &WSFuseMainSlot::PlayFuseSuccess);
}

void WSFuseMainSlot::SetupData(Shared<AccessoryData> accessory, bool combatPowerInRange) {
    _accessory = accessory;
    itemInfoGO->SetActive(static_cast<bool>(accessory));
    emptyStateGO->SetActive(!accessory);
    if (!accessory) return;

    accessoryDataItem->SetupData(accessory, WorkShopLayerData::ViewState, combatPowerInRange);
    if (const auto car = ConfigData::GetCarById(DesignOfAccessory(accessory)->CarId))
        ShowLatest(carIconImg, IconKeys::OfCar(*car), _carIconLoad);
}

void WSFuseMainSlot::OnRemoveFuseMainItem() {
    if (!_accessory) return;

    WorkShopUtility::TrackingWSEvent("ui_workshop_accessory_{0}_mold_takeout", _accessory->itemId);
    EventManager::OnRemoveFuseMainItem.Raise(_accessory);
}

void WSFuseMainSlot::ChangeViewState() {
    if (_accessory) accessoryDataItem->ChangeViewState(WorkShopLayerData::ViewState);
}

void WSFuseMainSlot::PlayFuseSuccess() {
    if (fuseSuccessVfx) fuseSuccessVfx->Play();
}

void WSFuseQuality::SetupData(Quality preQuality) {
    const bool isBest = preQuality == Quality::Legendary;
    Show(preQualityBGImg, preQualityText, preQuality);
    Show(nextQualityBGImg, nextQualityText,
         isBest ? preQuality : static_cast<Quality>(static_cast<int>(preQuality) + 1));
    nextQualityBGImg->GetObject()->SetActive(!isBest);
    arrowGO->SetActive(!isBest);
}

void WSFuseQuality::Show(Weak<Image> band, Weak<Text> name, Quality quality) const {
    QuorUtils::TrySetSprite(band, accessoryQualityDisplaySO->GetQualityDisplay(quality).textBackGround);
    name->SetText(TUtilitis::GetQualityTxt(quality));
}

void WSLockFuseQuality::SetActive(int levelUnlock) {
    lockGO->SetActive(levelUnlock > 0);
    lockText->SetText(
        UITextContent::StringFormat(UITextContent::GetI2("i2_workshop_levelunlockupgrade_info"), levelUnlock));
}

void WSFuseInfoManager::SetupFuseAccessory(const FuseSelection& selection) {
    emptyStateGO->SetActive(!selection.HasMain());
    infoPanelGO->SetActive(selection.HasMain());
    wsFuseRate->ReloadData();
    UpdateFuseRate(selection);
    if (!selection.HasMain()) return;

    const auto& accessory = selection.Main();
    const auto fused = FusedForm(accessory);
    wsFuseMainSlot->SetupData(accessory, false);
    wsFuseUpgrade->SetupData(fused, true);
    wsFuseUpgrade->GetObject()->SetActive(static_cast<bool>(fused));
    legendarySignGO->SetActive(!fused);
    wsFuseQuality->SetupData(selection.MainDesign()->Quality);
    fuseFigures->SetupData(accessory);
}

}  // namespace menu
