#pragma once

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shop/battle/battle_chest_item_controller.h"

namespace menu {

/// How a battle chest's slot looks. A chest that has just been won drops in first, and looks like an empty slot until
/// then.
class BattleChestItemVisual : public Component {
public:
    DESCRIBED(BattleChestItemVisual);

private:
    void WhenCreated() override;

    void Init();
    void SetNameAndSprite(const BattleChestItem& chest);
    void ShowLook(Weak<SceneObject> look);
    void HandlePlayDropAnim();

    Weak<BattleChestItemController> _controller;
    Weak<Text> chestName;
    Weak<Text> maxWaitTimeTxt;
    Weak<Text> timerTxt;
    Weak<Text> openNowInProgressChestPrice;
    Weak<Image> chestImg;
    Weak<Image> chestDoorImg;  ///< Its lid.
    Weak<Animator> _animator;
    Weak<AudioSource> _audio;

    // One of these is shown.
    Weak<SceneObject> _noneLook;
    Weak<SceneObject> _lockedLook;
    Weak<SceneObject> _readyToUnlockLook;
    Weak<SceneObject> _inProgressLook;
    Weak<SceneObject> _availableLook;
    Weak<SceneObject> _connectionErrorLook;
};

}  // namespace menu
