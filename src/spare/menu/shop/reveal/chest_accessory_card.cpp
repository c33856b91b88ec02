#include "spare/menu/shop/reveal/chest_accessory_card.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(ChestAccessoryInfoButton, FIELD(rewardItemAccessory), FIELD(button), FIELD(popupAccessoryInfo));
DESCRIBE(OpenRewardItemRewardItemAccessory, FIELD(bright).Optional(), FIELD(shineEffect).Optional());

void ChestAccessoryInfoButton::OnClick() const {
    if (!rewardItemAccessory->AccessoryData) return;

    List<std::any> input;
    input.Add(rewardItemAccessory);
    popupAccessoryInfo->UpdateDataByLayerType(LayerType::PopupAccessoryInfo, input);
}

}  // namespace menu
