#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/layout/layout_group.h"
#include "race/results/screen/achievement_widgets.h"

namespace race {

class EndgameChestProgressBar;

/// Lists the player's achievements one by one, and counts their points up along a bar of stars.
class AchievementBoard : public Component {
public:
    DESCRIBED(AchievementBoard);

    /// `pointStars` ascend.
    void Init(const List<AchivementData>& achivementDatas, List<int> pointStars);
    Tween Appear();
    /// Puts the score and the stars in their final state.
    void SkipAnimation();
    /// How long the count takes for each row.
    void SetCountDuration(float seconds) { _durationTextTotalScore = seconds; }

    // The non-linear campaign shows these in place of the stars.
    Weak<CanvasGroup> chestProgressCanvas;
    Weak<EndgameChestProgressBar> chestProgressBar;

private:
    void WhenDisabled() override;

    void InitProgessBar();
    void DoTotalScoreText(int indexOfItem);
    void ShowScore(int score);
    /// As a share. The stars stand at even distances whatever their scores, so the fill's pace changes at each.
    float BarPositionOf(int score) const;

    Weak<AchievementItem> _achievementItemPrefab;
    Weak<Text> _totalScoreText;
    Weak<RectTransform> _contentRect;
    Weak<RectTransform> _progress;
    Weak<RectTransform> _ScollViewRect;
    float _timeDelayBetweenAchivementItem = 0.03f;
    float _durationTextTotalScore = 0.03f;
    float _durationScrollContent = 0.15f;
    float _scaleTargetTotalScore = 1.3f;
    Weak<LineLayout> _verticalContent;
    Weak<SceneObject> starProgress;
    List<Weak<StarItem>> _starItems;  ///< From the left.
    Weak<AudioSource> _audioFx;
    Weak<AudioClip> _scoreSound;

    List<Weak<AchievementItem>> _achievementItems;
    List<int> _pointStars;
    List<float> _starPlaces;     ///< As shares of the bar; empty when there is none.
    List<int> _prefixSumsScore;  ///< The total after each row.
    int _currentScoreAnim = 0;
    Tween _currentTweenTextScore;
    Tween _currentTweenScaleScore;
};

}  // namespace race
