/*
 * Fills a popup with one blueprint's accessories, stats, skill and picture, and redraws it when
 * fragments of the same car arrive while it is shown. ShowPopupBluePrintPreview opens the layer
 * and hands the blueprint to SetupData, which stores it and calls LoadingBluePrintDetail. The
 * button handlers and the tracking read that stored blueprint, so SetupData has to come first. The
 * fragment event stays subscribed from creation to destruction, not from show to hide, so its
 * handler has to check whether the popup is active.
 */
#include "menu/shared/item_popups/popup_blueprint_preview.h"

#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/shared/blueprints/merge_car.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/menu_place.h"

namespace menu {

DESCRIBE(PopupBlueprintPreview, FIELD(_carDetailAccessoryGroup), FIELD(_carDetailStats), FIELD(_carDetailSkill),
         FIELD(_openCarButton), FIELD(_carIcon), FIELD(_popupCombatItemInfoSkill), METHOD(OnMergeCarClick),
         METHOD(ClosePopup), METHOD(OnGetMoreCarFragment), METHOD(ShowPopupCombatItemInfoSkill));

void PopupBlueprintPreview::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnAddBlueprintFragmentValue += Bind(this, &PopupBlueprintPreview::OnAddBlueprintFragmentValue);
    _carDetailSkill->ClickAction = Bind(this, [this] { Track("info_skill"); });
}

void PopupBlueprintPreview::WhenDestroyed() {
    EventManager::OnAddBlueprintFragmentValue -= Bind(this, &PopupBlueprintPreview::OnAddBlueprintFragmentValue);
}

void PopupBlueprintPreview::SetupData(Shared<BlueprintDataObject> dataObject) {
    _blueprintDataObject = dataObject;
    // A skill panel left open for an earlier blueprint would otherwise still cover the new one.
    if (_instancePopupItemInfoSkill) _instancePopupItemInfoSkill->SetActive(false);
    LoadingBluePrintDetail();
}

void PopupBlueprintPreview::LoadingBluePrintDetail() {
    const auto& blueprint = *_blueprintDataObject;
    _carDetailAccessoryGroup->LoadCarData(_blueprintDataObject);
    _carDetailSkill->LoadSkillData(blueprint.SkillData);
    _carDetailStats->LoadCarData(_blueprintDataObject);
    // A progress of 30 against 50 turns the button off; 50 or 60 against 50 turns it on.
    _openCarButton->SetInteractable(blueprint.FragmentProgress.first >= blueprint.FragmentProgress.second);

    // Without a model name the picture is switched off and the method ends, so the garage
    // background event is not raised either.
    _carIcon->SetEnabled(!blueprint.ModelName.IsNullOrEmpty());
    if (blueprint.ModelName.IsNullOrEmpty()) return;
    ui::ShowLatest(_carIcon, IconKeys::OfFullCar(*blueprint.CarInfo), _carIconLoad);
    EventManager::HideBackGroundGarage.CallIfSet(true);
}

void PopupBlueprintPreview::OnAddBlueprintFragmentValue(int carID, int /*blueprintIncreaseValue*/) {
    if (!_blueprintDataObject || _blueprintDataObject->CarID != carID || !IsActive()) return;

    // The reload must precede the redraw, which reads its numbers from this same object.
    _blueprintDataObject->ReloadData();
    LoadingBluePrintDetail();
}

void PopupBlueprintPreview::OnMergeCarClick() {
    Track("open");
    MergeCarFragments(_blueprintDataObject->ID);
}

void PopupBlueprintPreview::OnGetMoreCarFragment() {
    Track("getmore");
    ShowPopupFragmentRetrieve(_blueprintDataObject);
}

void PopupBlueprintPreview::ShowPopupCombatItemInfoSkill() {
    Track("info_item");
    // The panel is created on the first tap and kept, so later taps just show it again.
    if (!_instancePopupItemInfoSkill)
        _instancePopupItemInfoSkill = Instantiate(_popupCombatItemInfoSkill, GetTransform());
    _instancePopupItemInfoSkill->SetActive(true);
}

void PopupBlueprintPreview::HideLayer() {
    LayerBase::HideLayer();
    EventManager::HideBackGroundGarage.CallIfSet(false);
    EventManager::OnShowOnlyCameraBase.CallIfSet();
}

void PopupBlueprintPreview::Track(const std::string& action) const {
    // For car 12 and the action "open" the key is ui_garage_blueprint_detail_car12_open. On other
    // screens nothing is sent.
    if (MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent(
            fmt::format("ui_garage_blueprint_detail_car{}_{}", _blueprintDataObject->CarID, action));
}

Task<> ShowPopupBluePrintPreview(Shared<BlueprintDataObject> data, Action<> onDone) {
    return OpenLayer<PopupBlueprintPreview>(
        ShowLayerData::NormalPopup(LayerType::PopupBlueprintPreview),
        [data](PopupBlueprintPreview& popup) { popup.SetupData(data); }, std::move(onDone));
}

}  // namespace menu
