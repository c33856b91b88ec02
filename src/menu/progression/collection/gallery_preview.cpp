#include "menu/progression/collection/gallery_preview.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "data/records/api/api_list.h"
#include "data/rules/economy/rewards.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/items/accessories/accessory_detail_preview.h"
#include "menu/shared/rewards/open.h"
#include "menu/stand/events.h"
#include "net/store/garage/cars.h"
#include "services/events/screen_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(GalleryQualityType, FIELD(_quality), FIELD(carQualityDisplaySO), FIELD(backgroundImg), FIELD(qualityTxt),
         FIELD(litGO));
DESCRIBE(PopupGalleryCarDetailPreview, FIELD(nameTxt), FIELD(subNameTxt), FIELD(carIconImg), FIELD(preview3D),
         FIELD(_renderTexture), FIELD(qualityTypes), FIELD(claimButton), FIELD(rewardTxt), METHOD(OnClaimClick),
         METHOD(OnClosePopup));

void GalleryQualityType::SetActive(bool isCollected) {
    const auto look = carQualityDisplaySO->GetQualityDisplay(isCollected ? _quality : Quality::None);
    backgroundImg->SetSprite(look.backGround_collection);
    qualityTxt->SetText(TUtilitis::GetQualityTxt(_quality));
    qualityTxt->SetColor(look.ColorText_collection);
    litGO->SetActive(isCollected);
}

void PopupGalleryCarDetailPreview::SetupData(const Shared<GalleryCarsDataObject>& car) {
    const auto& design = *car->Car;
    nameTxt->SetText(design.Name);
    subNameTxt->SetText(TUtilitis::GetCarTypeTxt(design.Type));
    carIconImg->GetObject()->SetActive(true);
    preview3D->SetActive(false);
    LoadingHelper::LoadSpriteAsync(carIconImg, IconKeys::OfFullCar(design));
    SetQualityType(car);
}

void PopupGalleryCarDetailPreview::SetupData(const Shared<GalleryAccessoryData>& accessory) {
    const auto& design = accessory->AccessoryDictionary.front();
    nameTxt->SetText(Strings::ToUpper(TUtilitis::FormatAccessoryName(design)));
    subNameTxt->SetText(ConfigData::GetCarById(design->CarId)->Name);
    carIconImg->GetObject()->SetActive(false);
    preview3D->SetActive(true);
    _renderTexture->OnInit();
    EventManager::OnShowOnlyCamera3D.Raise();
    AccessoryDetail_Preview::SetPreviewCarData(design);
    SetQualityType(accessory);
}

void PopupGalleryCarDetailPreview::SetQualityType(const Shared<GalleryItemData>& item) {
    _item = item;
    for (const auto& type : qualityTypes) type->SetActive(item->Collected.contains(type->Quality()));
    ShowRewards();
}

void PopupGalleryCarDetailPreview::ShowRewards() {
    const auto collection = DataManagerStatic::GetCollectionData();
    const auto rewards = collection ? _item->RewardsToClaim(*collection) : nullptr;
    claimButton->SetActive(!rewards.IsEmpty());
    if (!rewards.IsEmpty()) rewardTxt->SetText(fmt::format("+{}", rewards.First()->Quantity));
}

Task<> PopupGalleryCarDetailPreview::OnClaimClick() {
    const auto [isClaimed, rewards] = co_await ui::Covered(_item->ClaimRewards());
    if (isClaimed && !rewards.IsEmpty())
        PopupReward::Show(Rules::MergeRewards(rewards), ApiList::ClaimCollectionCarRewardAllRarities, "collection",
                          false);
    if (IsAlive()) ShowRewards();
}

void PopupGalleryCarDetailPreview::HideLayer() {
    const bool showedStand = IsActive() && preview3D->IsActiveSelf();
    LayerBase::HideLayer();
    if (!showedStand) return;
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    EventManager::OnChangeCar.Raise(DataManagerStatic::CarDataEquip());  // The home shows it again.
}

void PopupGalleryCarDetailPreview::OnClosePopup() {
    CloseLayer(LayerType::PopupGalleryCarDetailPreview);
}

namespace {

template <class Item>
Task<> ShowPreview(Shared<Item> item, Action<> onDone) {
    return OpenLayer<PopupGalleryCarDetailPreview>(
        ShowLayerData::NormalPopup(LayerType::PopupGalleryCarDetailPreview),
        [item](PopupGalleryCarDetailPreview& popup) { popup.SetupData(item); }, std::move(onDone));
}

}  // namespace

Task<> ShowPopupGalleryCarDetailPreview(Shared<GalleryCarsDataObject> car, Action<> onDone) {
    return ShowPreview(std::move(car), std::move(onDone));
}

Task<> ShowPopupGalleryAccessoryDetailPreview(Shared<GalleryAccessoryData> accessory, Action<> onDone) {
    return ShowPreview(std::move(accessory), std::move(onDone));
}

}  // namespace menu
