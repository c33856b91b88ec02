#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "menu/shared/rewards/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Hands the player the car and the cash of the first tutorial. It closes by itself once they have flown to their
/// places.
class RewardTutorialLayer : public LayerBase {
public:
    DESCRIBED(RewardTutorialLayer);

    void SetupData(const RewardTutorialLayerData& layerData);
    void Claim();

private:
    void SetButtonsInteractable(bool isOn);
    void CloseSoon();

    std::vector<Weak<Sprite>> _cashSpriteSheet;
    Weak<Sprite> _carIconSprite;
    Weak<ItemRewardFly> _cashEffect;
    Weak<ItemRewardFly> _carEffect;
    Weak<AudioClip> _cashStartFlyClip;
    Weak<AudioClip> _cashEndFlyClip;
    Weak<Button> _claimButton;
    Weak<Button> _dimButton;
    std::vector<Weak<SceneObject>> _rewardObjs;  ///< What shows the cash.
    Weak<Text> _cashTxt;
};

}  // namespace menu
