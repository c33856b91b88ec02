#include "menu/workshop/fuse_ingredients.h"

#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/workshop/events.h"
#include "menu/workshop/workshop_tracking.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(WSIngredientItem, FIELD(button), FIELD(carIconImg), FIELD(fuseSuccessVfx));
DESCRIBE(WSFuseIngredientScrollData, FIELD(list), FIELD(plusImg));
DESCRIBE(WSIngredientSlot, FIELD(quality), FIELD(accessoryDataItemOrigins), FIELD(amountTxt), FIELD(lockGO),
         FIELD(putBackGO), FIELD(pumpEnergyImg), FIELD(selector), FIELD(selectBtn), FIELD(quickSelectBtn),
         FIELD(fillSeconds));

void WSIngredientItem::WhenCreated() {
    button->OnClick += Bind(this, &WSIngredientItem::OnWSIngredientClicked);
    EventManager::OnWorkShopChangeViewState += Bind(this, &WSIngredientItem::FollowViewState);
    EventManager::PlayEffectFuseSuccess += Bind(this, &WSIngredientItem::PlayFuseSuccess);
}

void WSIngredientItem::WhenDestroyed() {
    EventManager::OnWorkShopChangeViewState -= Bind(this, &WSIngredientItem::FollowViewState);
    EventManager::PlayEffectFuseSuccess -= Bind(this, &WSIngredientItem::PlayFuseSuccess);
}

void WSIngredientItem::LoadData(Shared<data::AccessoryData> ingredient) {
    if (AccessoryData == ingredient) return;

    SetupData(ingredient, WorkShopLayerData::ViewState);
    if (const auto car = ConfigData::GetCarById(Accessory->CarId))
        ShowLatest(carIconImg, IconKeys::OfCar(*car), _carIconLoad);
}

void WSIngredientItem::OnWSIngredientClicked() {
    WorkShopUtility::TrackingWSEvent("ui_workshop_accessory_{0}_material_takeout", AccessoryData->itemId);
    EventManager::OnRemoveFuseIngredientDataItem.Raise(AccessoryData);
}

void WSFuseIngredientScrollData::Show(const FuseSelection& selection) {
    const auto ingredients = selection.Ingredients();
    plusImg->SetActive(ingredients.IsEmpty());
    list->Show<WSIngredientItem>(ingredients, &WSIngredientItem::LoadData);
}

void WSIngredientSlot::WhenCreated() {
    selectBtn->OnClick += Bind(this, [this] { OnSelect.Raise(quality); });
    quickSelectBtn->OnClick += Bind(this, [this] { OnQuickSelect.Raise(quality); });
}

void WSIngredientSlot::SetupLayoutData(const FuseSelection& selection, bool isSelected, bool putsBack) {
    const auto ingredients = selection.IngredientByQuality(quality);
    const int amount = ingredients.Count();
    const bool isLocked = !selection.HasMain() || selection.IsMainLegendary();

    amountTxt->SetText(std::to_string(amount));
    amountTxt->SetColor(amount > 0 ? Colors::Green : Colors::White);
    lockGO->SetActive(isLocked);
    putBackGO->SetActive(putsBack);
    selectBtn->SetInteractable(!isLocked);
    quickSelectBtn->SetInteractable(!isLocked);
    selector->SetActive(isSelected && !isLocked);
    for (int index = 0; index < std::ssize(accessoryDataItemOrigins); ++index) {
        accessoryDataItemOrigins[index]->GetObject()->SetActive(index < amount);
        accessoryDataItemOrigins[index]->Setup(ingredients.LastOrDefault());
    }
    if ((amount > 0) != (_amount > 0)) PlayPumpFillAnim(amount > 0);
    _amount = amount;
}

void WSIngredientSlot::PlayPumpFillAnim(bool isFill) {
    Tweens::Kill(pumpEnergyImg);
    Tweens::Fill(pumpEnergyImg, isFill ? 1 : 0, fillSeconds);
}

}  // namespace menu
