#pragma once

#include "data/records/chests/chest_config.h"
#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// Uncovers the chest as its percentage rises, and celebrates a full one.
class ChestProgressAnimaion : public Component {
public:
    DESCRIBED(ChestProgressAnimaion);

    /// From 0 to 100.
    void SetData(int ratio) { _ratio = ratio; }
    void Prepare();
    Tween StartAnim();

    Action<> OnComplete;  ///< When it has shown its result.

private:
    void ShowPercent(int percent);
    void Celebrate();

    Weak<RectTransform> _chestRect;
    Weak<RectTransform> _haloRect;
    Weak<CanvasGroup> _canvasGroup;
    Weak<Image> _maskIcon;
    Weak<Text> _progressText;
    float _fadeInDuration = 0.2f;
    float _chestScaleDuration = 0.15f;
    float _fillDuration = 0.7f;
    float _chestBounceDuration = 0.2f;
    float _haloScaleDuration = 0.8f;
    float _haloRotateDuration = 2;
    Weak<SceneObject> _starVfx;
    Weak<SceneObject> _confettiVfx;

    int _ratio = 0;
};

/// The last step of a campaign stage's first win: how far it is to the next stage with a chest. It offers that chest
/// when this is the stage, and otherwise leaves the race by itself.
class ChestProgress : public Component {
public:
    DESCRIBED(ChestProgress);

    struct Progress {
        Shared<ChestItem> Chest;  ///< Absent after the campaign's last chest.
        int Ratio = 0;            ///< Percent.
        int Remaining = 0;        ///< Stages.
    };

    static Progress GetChestData(int mapIndex, int levelIndex);

    /// False when there is no chest to work towards, and so nothing to show.
    bool Init();
    Tween Show();

private:
    void WhenCreated() override { _claimButton->OnClick += Bind(this, &ChestProgress::ClickClaim); }

    void AnimationCompleteHander();
    void ClickClaim();

    Weak<Image> _chestIconImg;
    Weak<Image> _chestMaskImg;
    Weak<Text> _progressText;
    Weak<Text> _notifyText;
    Weak<Text> _chestNameText;
    Weak<Button> _claimButton;
    Weak<SceneObject> _notifyObject;
    Weak<ChestProgressAnimaion> _animation;

    bool haveChest = false;
};

}  // namespace race
