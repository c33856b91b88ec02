#include "menu/workshop/accessory_item.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "menu/workshop/events.h"
#include "menu/workshop/workshop_layer.h"
#include "menu/workshop/workshop_tracking.h"
#include "net/store/garage/workshop.h"
#include "ui/icons/item_pictures.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(WSAccessoryItem, FIELD(carIconImg), FIELD(button), FIELD(accessoryDataItem), FIELD(dimUpgradeGO),
         FIELD(dimSelectGO), FIELD(dimLockGO), FIELD(dimQuality), FIELD(dimLevelGO), FIELD(levelUnLockTxt),
         FIELD(grayColor));

void WSAccessoryItem::WhenCreated() {
    button->OnClick += Bind(this, &WSAccessoryItem::OnSelectWSAccessoryItem);
    EventManager::OnReloadDataItemWS += Bind(this, &WSAccessoryItem::SetupItemState);
    EventManager::OnWorkShopChangeViewState += Bind(this, &WSAccessoryItem::ChangeViewState);
}

void WSAccessoryItem::WhenDestroyed() {
    EventManager::OnReloadDataItemWS -= Bind(this, &WSAccessoryItem::SetupItemState);
    EventManager::OnWorkShopChangeViewState -= Bind(this, &WSAccessoryItem::ChangeViewState);
}

void WSAccessoryItem::LoadData(const std::any& data) {
    if (const auto* entry = std::any_cast<Shared<WSAccessoryData>>(&data)) SetupData(*entry);
}

void WSAccessoryItem::SetupData(Shared<WSAccessoryData> data) {
    _data = data;
    if (!_data) return;

    accessoryDataItem->SetupData(_data->AccessoryData, WorkShopLayerData::ViewState);
    if (const auto car = ConfigData::GetCarById(_data->Accessory->CarId))
        ShowLatest(carIconImg, IconKeys::OfCar(*car), _carIconLoad);
    SetupItemState();
}

const FuseSelection& WSAccessoryItem::Selection() const {
    return _data->AccessoryDataPanel->Screen()->Selection();
}

WSAccessoryState WSAccessoryItem::State() const {
    return _data ? Selection().StateOf(*_data->AccessoryData) : WSAccessoryState::None;
}

void WSAccessoryItem::ChangeViewState() {
    if (_data) accessoryDataItem->ChangeViewState(WorkShopLayerData::ViewState);
}

void WSAccessoryItem::SetupItemState() {
    if (!_data || !_data->AccessoryDataPanel) return;

    const auto& selection = Selection();
    const auto state = State();
    const auto quality = _data->Accessory->Quality;
    const int unlockLevel = ConfigData::GetLevelUnLockWSFuse(quality);
    const bool isTooHard = !selection.HasMain() && DataManagerStatic::WorkShopData()->Level < unlockLevel;
    const bool isFree = state == WSAccessoryState::None;

    const bool isBest = !selection.HasMain() && !isTooHard && quality == Quality::Legendary;
    dimUpgradeGO->SetActive(state == WSAccessoryState::Fuse);
    dimSelectGO->SetActive(state == WSAccessoryState::Ingredient);
    dimLevelGO->SetActive(isTooHard);
    levelUnLockTxt->SetText(
        UITextContent::StringFormat(UITextContent::GetI2("i2_workshop_item_levelunlock"), unlockLevel));
    dimLockGO->SetActive(isFree && selection.HasMain() &&
                         (selection.IsMaxFuseRate() || !CanBeIngredient(*_data->AccessoryData)));
    dimQuality->SetActive(isBest);
    carIconImg->SetColor(isFree && !isBest ? Colors::White : grayColor);
}

std::string_view WSAccessoryItem::Refusal() const {
    const auto& selection = Selection();
    const auto quality = _data->Accessory->Quality;
    if (!selection.HasMain()) {
        if (DataManagerStatic::WorkShopData()->Level < ConfigData::GetLevelUnLockWSFuse(quality))
            return "i2_workshop_levelunlockupgrade";
        return quality == Quality::Legendary ? "ui_workshop_popup_fb_high" : "";
    }
    if (State() == WSAccessoryState::None && selection.IsMaxFuseRate())
        return "ui_workshop_popup_fb_maximum_requirement";
    if (State() != WSAccessoryState::Fuse && !CanBeIngredient(*_data->AccessoryData))
        return "ui_workshop_popup_fb_unlock";
    return selection.IsMainLegendary() ? "ui_workshop_popup_fb_high" : "";
}

void WSAccessoryItem::OnSelectWSAccessoryItem() {
    if (!_data || _data->AccessoryDataPanel->Screen()->IsFusing()) return;

    const int itemId = _data->AccessoryData->itemId;
    if (const auto refusal = Refusal(); !refusal.empty()) {
        WorkShopUtility::TrackingWSEvent("ui_workshop_accessory_{0}_choose_invalid", itemId);
        PopupFeedbackHelper::ShowPopupFeedback(UITextContent::GetI2(refusal));
        return;
    }
    if (State() == WSAccessoryState::Fuse) {
        EventManager::OnRemoveFuseMainItem.Raise(_data->AccessoryData);
    } else {
        EventManager::OnSelectWSAccessoryItem.Raise(this);
    }
    WorkShopUtility::TrackingWSEvent(State() == WSAccessoryState::None ? "ui_workshop_accessory_{0}_material_takeout"
                                                                       : "ui_workshop_accessory_{0}_choose_valid",
                                     itemId);
}

}  // namespace menu
