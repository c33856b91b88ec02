#include "race/results/screen/achievement_widgets.h"

#include "common/components/hierarchy.h"
#include "common/text/ui_text_content.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"

namespace race {

DESCRIBE(AchievementItem, FIELD(_iconAchievement), FIELD(_iconSprites), FIELD(_achievementNameText), FIELD(_timeText),
         FIELD(_pointText), FIELD(_contentRect), FIELD(_startScaleTimeText), FIELD(_startScalePointText),
         FIELD(_durationAppear), FIELD(_durationAppearText), FIELD(_easeAppear), FIELD(_easeAppearText));
DESCRIBE(StarItem, FIELD(_starOn), FIELD(_starOff), FIELD(_animation), FIELD(_audioFx), FIELD(_scoreSound));

namespace {

void LiftForStamping(Weak<Text> figure, float scale) {
    constexpr float TiltDegrees = 15;
    figure->SetAlpha(0);
    figure->GetTransform()->SetLocalEulerAngles({0, 0, TiltDegrees});
    figure->GetTransform()->SetLocalScale(Vectors::One * scale);
}

}  // namespace

std::string AchievementItem::GetFomatByType(MeasuringUnits type, float unit) {
    switch (type) {
        case MeasuringUnits::Frequency: return Format(unit > 1 ? "x{0}" : "{0}", unit);
        case MeasuringUnits::Meter: return Format("{0:0.00}m", unit);
        case MeasuringUnits::Second: return Format("{0:0.00}s", unit);
        default: return Format("{0}", unit);
    }
}

void AchievementItem::SetData(const AchivementData& data) {
    _achievementNameText->SetText(UITextContent::GetI2(data.Id));
    _timeText->SetText(GetFomatByType(data.UnitType, data.Unit));
    _pointText->SetText(Format("{0:N0}", data.Point));
    if (const auto icon = _iconSprites.TryGet(data.Id)) _iconAchievement->SetSprite(*icon);
}

void AchievementItem::PrepareAnimation() {
    _contentRect->SetAnchoredX(_contentRect->Width());
    LiftForStamping(_timeText, _startScaleTimeText);
    LiftForStamping(_pointText, _startScalePointText);
}

Tween AchievementItem::Appear(Action<> onAppearTextPoint) {
    return Tweens::Sequence(this)
        .Append(Tweens::Slide(_contentRect, Along::X, 0, _durationAppear).With(_easeAppear))
        .Append(StampDown(_timeText))
        .Call(std::move(onAppearTextPoint))
        .Append(StampDown(_pointText));
}

Tween AchievementItem::StampDown(Weak<Text> figure) const {
    const Action<> reveal = Bind(figure, [figure] { figure->SetAlpha(1); });
    const auto pose = figure->GetTransform();
    return Tweens::Sequence(figure)
        .Append(Tweens::Scale(pose, 1, _durationAppearText).With(_easeAppearText).OnStart(reveal).OnComplete(reveal))
        .Join(Tweens::RotateLocal(pose, Vectors::Zero, _durationAppearText).With(_easeAppearText));
}

void StarItem::SetPos(float share, int index) {
    const Vector2 anchor{share, 0.5f};
    RectTransform::Of(this)->SetAnchors(anchor, anchor);
    count = index;
}

void StarItem::ChangeState(bool isLit) {
    if (isLit == _currentState) return;
    _currentState = isLit;
    if (!isLit) return ChangeStarByState();

    _animation->Play();
    if (_scoreSound.HasIndex(count)) _audioFx->PlayOneShot(_scoreSound[count]);
}

void StarItem::KillAnimation() {
    _animation->Stop();
    _starOn->GetTransform()->SetLocalScale(Vectors::One);
    ChangeStarByState();
}

void StarItem::ChangeStarByState() {
    Helper::SetActive(_starOn, _currentState);
    Helper::SetActive(_starOff, !_currentState);
}

}  // namespace race
