#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/effects/particle_system.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Shows how far the workshop has come, and sells its next level. What it has earned by fusing makes that cheaper.
class PopupUpgradeWorkShop : public LayerBase {
public:
    DESCRIBED(PopupUpgradeWorkShop);

    void InitLayer(bool isLevelUp);

private:
    void WhenCreated() override;

    void HandleExitBtnClicked();
    void HandleUpgradeButtonClicked() { OnUpgradeWorkShop(); }
    Task<> OnUpgradeWorkShop();
    void ShowProgress(bool isLevelUp);
    void ShowPrice();

    Weak<Slider> expBar;
    Weak<Button> upgradeCashButton;
    Weak<Button> upgradeGoldButton;
    Weak<Text> level;
    Weak<Text> nextLevel;
    Weak<Text> goldPriceTxt;
    Weak<Text> cashPriceTxt;
    Weak<Text> processPercent;
    Weak<Text> descText;
    Weak<SceneObject> levelHint;  ///< What makes the next level cheaper.
    Weak<Image> goldIcon;
    Weak<Image> cashIcon;
    Weak<ParticleSystem> fxLevelUpgrade;
    Weak<AudioClip> upgradeSound;
    Weak<AudioClip> notEnoughMoneySound;
};

}  // namespace menu
