#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/text/text.h"
#include "menu/progression/level_up/level_up_rewards.h"

namespace menu {

/// The entrance of the level-up screen: the bar fills once for each level, the title and the badge drop in, and the
/// rewards and the buttons follow.
class LevelUpAnimation : public Component {
public:
    DESCRIBED(LevelUpAnimation);

    /// `ratioProgressNew` is how far the new level has got, from 0 to 1.
    void Apply(int differenceLevel, float ratioProgressNew);

private:
    void PrepareAnimation();
    Tween FillBar(int differenceLevel, float ratio);
    Tween DropIn();

    Weak<Slider> _progressBar;
    Weak<Text> _expRatioText;
    Weak<CanvasGroup> _levelUpPanelCanvasGroup;  ///< The title.
    Weak<CanvasGroup> _IconLevelCanvasGroup;
    Weak<Transform> _vfxHaloLevelIcon;
    Weak<CanvasGroup> _rewardText;
    Weak<SceneObject> _groupClaimButtontRect;
    Weak<LevelUpRewardPanel> _rewardPanel;
    Weak<AudioClip> _bgmLevelUpAudioClip;
    Weak<AudioClip> _levelUpHitAudioClip;

    float _startScaleIcon = 1.7f;
    float _startScaleTextLevelUp = 1.5f;
    float _startAlphaIcon = 0.5f;
    float _startAlphaTextLevelUp = 0.5f;
    float _waitTimeShowTextLevelUp = 0.2f;
    float _durationScaleIcon = 0.3f;
    float _durationFadeIcon = 0.15f;
    float _durationScaleTextLevelUp = 0.3f;
    float _durationFadeTextLevelUp = 0.15f;
    float _durationMaxProgressBar = 0.4f;
    float _durationFadeTextReward = 0.2f;
    float _durationItemReward = 0.2f;
    float _delayItemReward = 0.15f;

    Tween _sequence;
};

}  // namespace menu
