/*
 * Fills a popup with one car's picture, name and fragment progress, or shows a general title when
 * no blueprint is given. ShowPopupFragmentRetrieve opens it, SetupData chooses between the two
 * forms, and a fragment event for the same car reloads the record and redraws it. Each WayItem
 * works apart from that data: it labels itself from its own type when enabled, and its handlers
 * switch the bottom bar's tab through an event.
 */
#include "menu/shared/item_popups/popup_fragment_retrive.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/menu_place.h"

namespace menu {

DESCRIBE(PopupFragmentRetrive, FIELD(_carIcon), FIELD(_carNameText), FIELD(_carSubNameText), FIELD(_fragmentBar),
         FIELD(accessoryInfo), FIELD(whereToGetTitle), METHOD(TrackingShopButton), METHOD(ClosePopup),
         METHOD(TrackingRaceButton));
DESCRIBE(ButtonMoreBluePrint, METHOD(OpenPopupMoreBluePrint));
DESCRIBE(WayItem, FIELD(_mainWayText), FIELD(_popupFragmentRetriveType), FIELD(_iconImage), FIELD(_shopSprite),
         FIELD(_raceSprite), METHOD(ShowCampaignLayer), METHOD(ShowShopLayer));

void PopupFragmentRetrive::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnAddBlueprintFragmentValue += Bind(this, &PopupFragmentRetrive::OnAddBlueprintFragmentValue);
}

void PopupFragmentRetrive::WhenDestroyed() {
    EventManager::OnAddBlueprintFragmentValue -= Bind(this, &PopupFragmentRetrive::OnAddBlueprintFragmentValue);
}

void PopupFragmentRetrive::SetupData(Shared<BlueprintDataObject> blueprintDataObject) {
    _blueprintDataObject = blueprintDataObject;
    accessoryInfo->SetActive(static_cast<bool>(_blueprintDataObject));
    whereToGetTitle->SetActive(!_blueprintDataObject);
    // LoadData dereferences the blueprint, so the general form must skip it.
    if (_blueprintDataObject) LoadData();
}

void PopupFragmentRetrive::LoadData() {
    const auto& blueprint = *_blueprintDataObject;
    ui::ShowLatest(_carIcon, blueprint.CarIconPath, _carIconLoad);
    _carNameText->SetText(blueprint.Name);
    _carSubNameText->SetText(TUtilitis::GetCarTypeTxt(blueprint.CarType));
    _fragmentBar->Show(blueprint.FragmentProgress.first, blueprint.FragmentProgress.second);
}

void PopupFragmentRetrive::OnAddBlueprintFragmentValue(int carID, int /*blueprintIncreaseValue*/) {
    // The general form has no blueprint and ends here too. An event for car 7 leaves a popup about
    // car 3 as it was.
    if (!_blueprintDataObject || _blueprintDataObject->CarID != carID) return;

    // LoadData takes the progress from this same object, so it would draw the old count if it ran
    // before the reload.
    _blueprintDataObject->ReloadData();
    LoadData();
}

void PopupFragmentRetrive::TrackingShopButton() {
    // The key needs a car id, which the general form lacks. For car 7 it is
    // ui_garage_blueprint_detail_car7_getmore_shop.
    if (_blueprintDataObject && MenuPlace::Now().Screen == LayerType::GarageLayer)
        GarageUtilities::TrackingGarageEvent(
            fmt::format("ui_garage_blueprint_detail_car{}_getmore_shop", _blueprintDataObject->CarID));
}

void PopupFragmentRetrive::TrackingRaceButton() {
    if (_blueprintDataObject)
        GarageUtilities::TrackingGarageEvent(
            fmt::format("ui_garage_blueprint_detail_car{}_getmore_race", _blueprintDataObject->CarID));
}

/// The template names the other ways.
void WayItem::WhenEnabled() {
    // Text and icon are set together so that they name the same way. The term is looked up again
    // on each enabling.
    const auto show = [this](const char* term, Weak<Sprite> icon) {
        _mainWayText->SetText(UITextContent::GetI2(term));
        _iconImage->SetSprite(icon);
    };
    if (_popupFragmentRetriveType == FragmentRetriveType::Race) show("ui_main_linfo_type_1", _raceSprite);
    if (_popupFragmentRetriveType == FragmentRetriveType::Store) show("ui_main_bottom_shop", _shopSprite);
}

void WayItem::ShowCampaignLayer() {
    // Only the tab is switched here. Tracking the tap and closing the popup are separate methods
    // of PopupFragmentRetrive.
    EventManager::SetBottomTglOn.Raise(BottomBarTabType::Pve, true);
}

void WayItem::ShowShopLayer() {
    EventManager::SetBottomTglOn.Raise(BottomBarTabType::Shop, true);
}

// An empty pointer is a valid argument: ButtonMoreBluePrint passes one to get the general form.
Task<> ShowPopupFragmentRetrieve(Shared<BlueprintDataObject> blueprintDataObject, Action<> onDone) {
    return OpenLayer<PopupFragmentRetrive>(
        ShowLayerData::NormalPopup(LayerType::PopupFragmentRetrive),
        [blueprintDataObject](PopupFragmentRetrive& popup) { popup.SetupData(blueprintDataObject); },
        std::move(onDone));
}

}  // namespace menu
