/*
 * Opens the popup that shows a chest's odds and fills it: picture, name and the list of contents.
 * The chest's id decides its kind, and the kind decides which sections the list builds. For a gift
 * that can be claimed, a claim button ends the list.
 */
#include "menu/shop/contents/popup_chest_info_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "ui/icons/item_pictures.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(PopupChestInfoLayer, FIELD(_chestName), FIELD(_chestImage), FIELD(_chestInfoScrollData),
         FIELD(buttonClaimDailyGift), METHOD(Close), METHOD(ShowHelp));

void PopupChestInfoLayer::SetupData(const PopupChestInfoLayerData& data) {
    const auto chest = data.ChestItem;
    if (!chest) return;

    QuorUtils::SetChestSpriteToImgAsync(_chestImage, chest->ChestId);
    _chestName->SetText(Strings::ToUpper(UITextContent::GetI2(chest->Name)));
    _chestInfoScrollData->InitChestData(New<ChestData>({GetTypeChest(chest->ChestId), chest}));
    // Has to follow `InitChestData`, which drops any footer it finds.
    if (data.IsClaimableGift)
        _chestInfoScrollData->AddFooter(New<DynamicScrollViewPlaceHolder>(buttonClaimDailyGift, chest));
}

ChestInfoType PopupChestInfoLayer::GetTypeChest(const String& chestId) {
    // A banner chest counts as a car chest. The first match wins, so an id that fits several kinds
    // takes the earliest.
    if (ConfigData::IsCarChest(chestId) || ConfigData::IsBannerChest(chestId)) return ChestInfoType::Car;
    if (ConfigData::IsAccessoryChest(chestId)) return ChestInfoType::Accessory;
    return ConfigData::IsFreeChest(chestId) ? ChestInfoType::FreeChest : ChestInfoType::None;
}

void PopupChestInfoLayer::Close() {
    CloseLayer(LayerType::PopupChestInfoLayer);
}

void PopupChestInfoLayer::ShowHelp() {
    ShowPopupFeedback(UITextContent::GetI2("ui_chest_des"));
}

Task<> ShowPopupChestInfoLayer(PopupChestInfoLayerData chest, Action<> onDone) {
    // The lambda holds its own copy of the data, so it does not depend on this function's
    // parameter while the layer opens.
    return OpenLayer<PopupChestInfoLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupChestInfoLayer),
        [chest](PopupChestInfoLayer& popup) { popup.SetupData(chest); }, std::move(onDone));
}

}  // namespace menu
