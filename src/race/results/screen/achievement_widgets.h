#pragma once

#include "engine/animation/clip_player.h"
#include "engine/animation/tween.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/results/result_records.h"

namespace race {

/// One row of the achievement board: what was achieved, how much of it, and its points.
class AchievementItem : public Component {
public:
    DESCRIBED(AchievementItem);

    static std::string GetFomatByType(MeasuringUnits type, float unit);

    void SetData(const AchivementData& data);
    /// Puts the row beside its place, without its figures.
    void PrepareAnimation();
    /// Calls back when the points are about to appear.
    Tween Appear(Action<> onAppearTextPoint);

private:
    Tween StampDown(Weak<Text> figure) const;

    Weak<Image> _iconAchievement;
    Dictionary<String, Weak<Sprite>> _iconSprites;  ///< By the achievement's id.
    Weak<Text> _achievementNameText;
    Weak<Text> _timeText;  ///< The amount.
    Weak<Text> _pointText;
    Weak<RectTransform> _contentRect;
    float _startScaleTimeText = 1.5f;
    float _startScalePointText = 1.5f;
    float _durationAppear = 0.15f;
    float _durationAppearText = 0.1f;
    Ease _easeAppear = Ease::Linear;
    Ease _easeAppearText = Ease::Linear;
};

/// One star of the score bar.
class StarItem : public Component {
public:
    DESCRIBED(StarItem);

    /// `share` is of the bar; `index` counts from the left, and chooses the star's sound.
    void SetPos(float share, int index);
    /// It is the animation that shows the lit star.
    void ChangeState(bool isLit);
    /// Shows the final look at once.
    void KillAnimation();

private:
    void ChangeStarByState();

    Weak<Image> _starOn;
    Weak<Image> _starOff;
    Weak<ClipPlayer> _animation;
    Weak<AudioSource> _audioFx;
    List<Weak<AudioClip>> _scoreSound;

    int count = 0;
    bool _currentState = false;
};

}  // namespace race
