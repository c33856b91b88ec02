#include "menu/progression/collection/gallery_items.h"

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/progression/collection/gallery_preview.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/items/accessories/accessory_icon.h"
#include "ui/icons/item_pictures.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(GalleryCarGroupElement, FIELD(titleTxt), FIELD(countTxt), FIELD(totalTxt));
DESCRIBE(GalleryAccessoryGroupElement, FIELD(carImg));
DESCRIBE(GalleryItem, FIELD(nameTxt), FIELD(subNameTxt).Optional(), FIELD(iconImg), FIELD(lockGO), FIELD(fullGO),
         FIELD(hideGO), FIELD(claimDot), METHOD(OnShowDetail));
DESCRIBE(GalleryCarItem);
DESCRIBE(GalleryAccessoryDataItem, FIELD(carIconImg));

void GalleryCarGroupElement::LoadData(const std::any& data) {
    const auto group = std::any_cast<Shared<GroupElementData>>(data);
    ShowTitle(group->Id);
    countTxt->SetText(std::to_string(group->Count));
    totalTxt->SetText(fmt::format("/{}", group->Total));
}

void GalleryCarGroupElement::ShowTitle(int id) {
    titleTxt->SetText(TUtilitis::GetCategoryTxt(static_cast<CarCategory>(id), true));
}

void GalleryAccessoryGroupElement::ShowTitle(int id) {
    const auto car = ConfigData::GetCarById(id);
    titleTxt->SetText(car->Name);
    ui::ShowLatest(carImg, IconKeys::OfFullCar(*car), _carLoad);
}

void GalleryItem::LoadData(const std::any& data) {
    _data = std::any_cast<Shared<GalleryItemData>>(data);
    const auto status = _data->StatusItem;
    lockGO->SetActive(status == StatusItemData::islock);
    fullGO->SetActive(status == StatusItemData::isFull);
    hideGO->SetActive(status == StatusItemData::isHide);
    const auto collection = DataManagerStatic::GetCollectionData();
    claimDot->SetActive(collection && _data->IsCollected() && status != StatusItemData::isHide &&
                        !_data->RewardsToClaim(*collection).IsEmpty());
    if (status != StatusItemData::isHide) SetNameAndIcon();
}

void GalleryItem::OnShowDetail() {
    if (_data->StatusItem == StatusItemData::isHide) return;
    if (_data->IsCollected()) {
        ShowPreview();
    } else {
        ShowPopupFeedback(UITextContent::GetI2(UnlockHint()));
    }
}

void GalleryCarItem::SetNameAndIcon() {
    const auto& car = *Data<GalleryCarsDataObject>()->Car;
    nameTxt->SetText(car.Name);
    subNameTxt->SetText(TUtilitis::GetCarTypeTxt(car.Type));
    ui::ShowLatest(iconImg, IconKeys::OfCar(car), _iconLoad);
}

void GalleryCarItem::ShowPreview() {
    ShowPopupGalleryCarDetailPreview(Data<GalleryCarsDataObject>());
}

void GalleryAccessoryDataItem::SetNameAndIcon() {
    const auto& accessory = Data<GalleryAccessoryData>()->AccessoryDictionary.front();
    nameTxt->SetText(Strings::ToUpper(TUtilitis::FormatAccessoryName(accessory)));
    const auto car = ConfigData::GetCarById(accessory->CarId);
    ShowAccessoryIcon(iconImg, *accessory, car->Model, _iconLoad);
    ui::ShowLatest(carIconImg, IconKeys::OfCar(*car), _carIconLoad);
}

/// On its car, which may have to be downloaded.
void GalleryAccessoryDataItem::ShowPreview() {
    const auto accessory = Data<GalleryAccessoryData>();
    const auto show = [accessory] { ShowPopupGalleryAccessoryDetailPreview(accessory); };
    if (!OfferDownload(MissingBundlesOfCar(accessory->CarId), show)) show();
}

}  // namespace menu
