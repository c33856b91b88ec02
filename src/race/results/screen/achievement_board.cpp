#include "race/results/screen/achievement_board.h"

#include "common/components/hierarchy.h"
#include "common/math/math_kit.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "engine/scene/instantiate.h"
#include "engine/text/format.h"
#include "race/results/race_kind.h"
#include "race/results/screen/chest_bars.h"

namespace race {

DESCRIBE(AchievementBoard, FIELD(_achievementItemPrefab), FIELD(_totalScoreText), FIELD(_contentRect), FIELD(_progress),
         FIELD(_ScollViewRect), FIELD(_timeDelayBetweenAchivementItem), FIELD(_durationTextTotalScore),
         FIELD(_durationScrollContent), FIELD(_scaleTargetTotalScore), FIELD(_verticalContent), FIELD(starProgress),
         FIELD(_starItems), FIELD(chestProgressCanvas), FIELD(chestProgressBar), FIELD(_audioFx), FIELD(_scoreSound));

namespace {

/// Where the last star stands, as a share of the bar.
constexpr float StarsShareOfBar = 0.9f;

}  // namespace

void AchievementBoard::Init(const List<AchivementData>& achivementDatas, List<int> pointStars) {
    _pointStars = std::move(pointStars);
    _audioFx->SetClip(_scoreSound);
    for (const auto& achievement : achivementDatas) {
        const auto row = Instantiate(_achievementItemPrefab, _contentRect);
        row->SetData(achievement);
        _achievementItems.Add(row);
        _prefixSumsScore.Add(_prefixSumsScore.LastOrDefault() + achievement.Point);
    }
    starProgress->SetActive(!RaceKind::IsPvP() && !RaceKind::IsNonLinear());
    Helper::SetActive(chestProgressBar, RaceKind::IsNonLinear());

    Layout::RebuildNow(RectTransform::Of(this));
    if (!RaceKind::IsPvP()) Guarded("Placing the stars", [this] { InitProgessBar(); });
    for (const auto& row : _achievementItems) row->PrepareAnimation();
    ShowScore(0);
}

Tween AchievementBoard::Appear() {
    const auto sequence = Tweens::Sequence(this);
    float listHeight = 0;
    for (int index = 0; index < _achievementItems.Count(); ++index) {
        const auto row = _achievementItems[index];
        listHeight += _verticalContent->Spacing() + RectTransform::Of(row)->Height();
        if (const float hidden = listHeight - _ScollViewRect->Height(); hidden > 0)
            sequence.Append(Tweens::Slide(_contentRect, Along::Y, hidden, _durationScrollContent).With(Ease::Linear));
        sequence.Append(row->Appear(Bind(this, [this, index] { DoTotalScoreText(index); })))
            .Wait(_timeDelayBetweenAchivementItem);
    }
    return sequence;
}

void AchievementBoard::SkipAnimation() {
    Helper::SetActive(chestProgressBar, false);
    _currentTweenTextScore.Complete();
    _currentTweenScaleScore.Complete();
    if (_prefixSumsScore.IsEmpty()) return;

    ShowScore(_prefixSumsScore.Last());
    for (const auto& star : _starItems) star->KillAnimation();
}

void AchievementBoard::WhenDisabled() {
    if (chestProgressBar) Helper::SetActive(chestProgressBar, false);
}

void AchievementBoard::InitProgessBar() {
    const float gap = StarsShareOfBar / static_cast<float>(_pointStars.Count());
    List<float> places;
    for (int star = 1; star <= _pointStars.Count(); ++star) places.Add(gap * static_cast<float>(star));
    for (int index = 0; index < _starItems.Count(); ++index) _starItems[index]->SetPos(places[index], index);
    _starPlaces = places;
}

void AchievementBoard::DoTotalScoreText(int indexOfItem) {
    _currentTweenTextScore.Kill();
    _currentTweenScaleScore.Kill();
    _currentTweenTextScore = Tweens::Count(_currentScoreAnim, _prefixSumsScore[indexOfItem], _durationTextTotalScore,
                                           Bind(this, &AchievementBoard::ShowScore))
                                 .OnStart(Bind(_audioFx, &AudioSource::Play));
    // From its own size, since the pulse that this one replaces may have been half way.
    _currentTweenScaleScore =
        Tweens::Scale(_totalScoreText->GetTransform(), _scaleTargetTotalScore, _durationTextTotalScore / 2)
            .From(1)
            .Repeat(2, Loop::Yoyo)
            .OnComplete(Bind(_audioFx, &AudioSource::Stop));
}

void AchievementBoard::ShowScore(int score) {
    _currentScoreAnim = score;
    _totalScoreText->SetText(Format("{0:N0}", score));
    _progress->SetAnchorMax({_starPlaces.IsEmpty() ? 0 : Math::Clamp01(BarPositionOf(score)), 1});
    if (_starPlaces.IsEmpty()) return;

    for (int index = 0; index < _starItems.Count(); ++index)
        _starItems[index]->ChangeState(score >= _pointStars[index]);
}

float AchievementBoard::BarPositionOf(int score) const {
    const auto along = [score](int fromScore, int toScore, float fromX, float toX) {
        return MathKit::Remap(static_cast<float>(score), static_cast<float>(fromScore), static_cast<float>(toScore),
                              fromX, toX);
    };
    const int next = _pointStars.FindIndex([&](int threshold) { return score <= threshold; });
    if (next < 0) return along(_pointStars.Last(), _prefixSumsScore.Last(), _starPlaces.Last(), 1);
    if (next == 0) return along(0, _pointStars[0], 0, _starPlaces[0]);
    return along(_pointStars[next - 1], _pointStars[next], _starPlaces[next - 1], _starPlaces[next]);
}

}  // namespace race
