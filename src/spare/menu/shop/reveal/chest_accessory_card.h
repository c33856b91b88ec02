#pragma once

#include "engine/gui/controls/button.h"
#include "menu/layer.h"
#include "spare/ui/effects/shine_image_effect.h"
#include "ui/layers/list_stack_layer.h"
#include "ui/rewards/reward_items.h"

namespace menu {

/// Makes the card's accessory the input of the accessory popup. It does not show the popup.
class ChestAccessoryInfoButton : public Component {
public:
    DESCRIBED(ChestAccessoryInfoButton);

private:
    void WhenCreated() override { button->OnClick += Bind(this, &ChestAccessoryInfoButton::OnClick); }
    void OnClick() const;

    Weak<RewardItemAccessory> rewardItemAccessory;
    Weak<Button> button;
    Weak<ListStackLayer> popupAccessoryInfo;
};

/// An accessory's card with highlights, for a screen to light up.
class OpenRewardItemRewardItemAccessory : public RewardItemAccessory {
public:
    DESCRIBED(OpenRewardItemRewardItemAccessory);

    Weak<Image> bright;
    Weak<ShineImageEffect> shineEffect;
};

}  // namespace menu
