#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/progression/collection/gallery_data.h"
#include "menu/stand/cameras/car_garage_render_texture.h"
#include "ui/icons/quality_displays.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A quality, lit if the player has collected it.
class GalleryQualityType : public Component {
public:
    DESCRIBED(GalleryQualityType);

    data::Quality Quality() const { return _quality; }
    void SetActive(bool isCollected);

private:
    data::Quality _quality = data::Quality::Common;
    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<Image> backgroundImg;
    Weak<Text> qualityTxt;
    Weak<SceneObject> litGO;
};

/// A car of the collection in its full picture, or an accessory on its car, with the qualities that the player has
/// collected.
class PopupGalleryCarDetailPreview : public LayerBase {
public:
    DESCRIBED(PopupGalleryCarDetailPreview);

    void SetupData(const Shared<GalleryCarsDataObject>& car);
    void SetupData(const Shared<GalleryAccessoryData>& accessory);

private:
    void HideLayer() override;
    void SetQualityType(const Shared<GalleryItemData>& item);
    void ShowRewards();
    Task<> OnClaimClick();
    void OnClosePopup();

    Weak<Text> nameTxt;
    Weak<Text> subNameTxt;
    Weak<Image> carIconImg;
    Weak<SceneObject> preview3D;
    Weak<CarGarageRenderTexture> _renderTexture;
    std::vector<Weak<GalleryQualityType>> qualityTypes;
    Weak<SceneObject> claimButton;
    Weak<Text> rewardTxt;
    Shared<GalleryItemData> _item;
};

Task<> ShowPopupGalleryCarDetailPreview(Shared<GalleryCarsDataObject> car, Action<> onDone = {});
Task<> ShowPopupGalleryAccessoryDetailPreview(Shared<GalleryAccessoryData> accessory, Action<> onDone = {});

}  // namespace menu
