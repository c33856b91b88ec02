#include "menu/progression/level_up/level_up_animation.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "services/sound/sound_manager.h"

namespace menu {
namespace {

constexpr float StartDelay = 0.3f;
constexpr float HaloSeconds = 0.5f;
constexpr float MusicBehindJingle = 0.25f;
constexpr float ImpactFraction = 4.5f;  ///< The part of a hit's clip before its loudest moment, as one over this.

void ShowAt(Weak<CanvasGroup> group, float alpha, float scale) {
    group->GetObject()->SetActive(false);
    group->SetAlpha(alpha);
    group->GetTransform()->SetLocalScale(Vector3(scale));
}

}  // namespace

DESCRIBE(LevelUpAnimation, FIELD(_progressBar), FIELD(_expRatioText), FIELD(_levelUpPanelCanvasGroup),
         FIELD(_IconLevelCanvasGroup), FIELD(_vfxHaloLevelIcon), FIELD(_rewardText), FIELD(_groupClaimButtontRect),
         FIELD(_rewardPanel), FIELD(_bgmLevelUpAudioClip), FIELD(_levelUpHitAudioClip), FIELD(_startScaleIcon),
         FIELD(_startScaleTextLevelUp), FIELD(_startAlphaIcon), FIELD(_startAlphaTextLevelUp),
         FIELD(_waitTimeShowTextLevelUp), FIELD(_durationScaleIcon), FIELD(_durationFadeIcon),
         FIELD(_durationScaleTextLevelUp), FIELD(_durationFadeTextLevelUp), FIELD(_durationMaxProgressBar),
         FIELD(_durationFadeTextReward), FIELD(_durationItemReward), FIELD(_delayItemReward));

void LevelUpAnimation::Apply(int differenceLevel, float ratioProgressNew) {
    PrepareAnimation();
    _sequence =
        Tweens::Sequence(this)
            .Wait(StartDelay)
            .Call(Bind(this,
                       [this] { SoundManager::Instance()->PlaySpecialSound(_bgmLevelUpAudioClip, MusicBehindJingle); }))
            .Append(FillBar(differenceLevel, ratioProgressNew))
            .Join(DropIn());
}

void LevelUpAnimation::PrepareAnimation() {
    _sequence.Kill();
    ShowAt(_levelUpPanelCanvasGroup, _startAlphaTextLevelUp, _startScaleTextLevelUp);
    ShowAt(_IconLevelCanvasGroup, _startAlphaIcon, _startScaleIcon);
    _vfxHaloLevelIcon->SetLocalScale({});
    _rewardText->SetAlpha(0);
    _progressBar->SetValue(0);
    _expRatioText->SetText("0%");
    _groupClaimButtontRect->SetActive(false);
}

Tween LevelUpAnimation::FillBar(int differenceLevel, float ratio) {
    const auto show = Bind(this, [this](float value) {
        _progressBar->SetValue(value);
        _expRatioText->SetText(fmt::format("{}%", std::nearbyint(value * 100)));
    });
    const auto bar = Tweens::Sequence(this);
    for (int level = 0; level < differenceLevel; ++level)
        bar.Append(Tweens::Value(0, 1, _durationMaxProgressBar, show).With(Ease::Linear));
    return bar.Append(Tweens::Value(0, ratio, _durationMaxProgressBar * ratio, show).With(Ease::Linear));
}

Tween LevelUpAnimation::DropIn() {
    const auto hit = Bind(this, [this] { SoundManager::Instance()->PlayOneShotFx(_levelUpHitAudioClip); });
    const auto appear = [](Weak<CanvasGroup> group) { return [group] { group->GetObject()->SetActive(true); }; };
    const auto title = _levelUpPanelCanvasGroup;
    const auto badge = _IconLevelCanvasGroup;
    // The title lands on the loud part of the first hit, and the badge on that of the second.
    const float toImpact = _levelUpHitAudioClip->Length() / ImpactFraction;
    const float toSecondHit = std::max(_durationFadeTextLevelUp, _durationScaleTextLevelUp - toImpact);
    return Tweens::Sequence(this)
        .Wait(_waitTimeShowTextLevelUp)
        .Call(appear(title))
        .Call(hit)
        .CallAt(_waitTimeShowTextLevelUp + toSecondHit, hit)
        .Wait(toImpact)
        .Append(Tweens::Fade(title, 1, _durationFadeTextLevelUp))
        .Join(Tweens::Scale(title->GetTransform(), 1, _durationScaleTextLevelUp).With(Ease::InQuad))
        .Call(appear(badge))
        .Append(Tweens::Fade(badge, 1, _durationFadeIcon))
        .Join(Tweens::Scale(badge->GetTransform(), 1, _durationScaleIcon).With(Ease::OutBack))
        .Join(Tweens::Scale(_vfxHaloLevelIcon, 1, HaloSeconds))
        .Join(Tweens::Fade(_rewardText, 1, _durationFadeTextReward).With(Ease::Linear))
        .Call(Bind(this, [this] {
            _rewardPanel->StartAnimation(_durationItemReward, _delayItemReward,
                                         [buttons = _groupClaimButtontRect] { buttons->SetActive(true); });
        }));
}

}  // namespace menu
