#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "ui/icons/quality_displays.h"

namespace menu {

/// What collecting something in one quality brings: the reward, and the way to the shop, the claim or the mark that it
/// has been claimed.
class GalleryQualityTypeInfo : public Component {
public:
    DESCRIBED(GalleryQualityTypeInfo);

    data::Quality Quality() const { return _quality; }
    /// `isNew`: the reward is still to be claimed.
    void SetQualityInfoData(bool isCollected, bool isNew, const std::string& carName);
    /// Without an accessory, the player has not collected that quality.
    void SetQualityInfoData(const Shared<Accessory>& accessory, const std::string& accessoryName);
    void OnShopButtonClicked();

private:
    enum class Claim { Missing, Open, Done };

    void Show(Claim claim, std::string_view term, const std::string& name);

    data::Quality _quality = data::Quality::Common;
    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<Text> rewardAmountTxt;
    Weak<Image> rewardImg;
    Weak<Text> descriptionTxt;
    Weak<SceneObject> shopButton;
    Weak<SceneObject> claimButton;
    Weak<SceneObject> claimedMark;
};

}  // namespace menu
