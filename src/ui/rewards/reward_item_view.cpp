#include "ui/rewards/reward_item_view.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/config/game_flags.h"
#include "data/display/icon_keys.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(QualityLight, FIELD(Quality), FIELD(Light));
DESCRIBE(RewardItemView, FIELD(canvasGroup), FIELD(blurImage), FIELD(lights), FIELD(newLabel).Optional());

void RewardItemView::Conceal() {
    _reveal.Kill();
    _blurLift.Kill();
    GetTransform()->SetLocalScale({2, 2, 2});
    canvasGroup->SetAlpha(0);
    SetTouchable(false);
    blurImage->GetObject()->SetActive(true);
    for (const auto& light : lights) light.Light->SetActive(false);
}

void RewardItemView::Shine() const {
    for (const auto& light : lights) light.Light->SetActive(light.Quality == _quality);
}

void RewardItemView::SetNew(bool isNew) const {
    if (newLabel) newLabel->SetActive(isNew);
}

void RewardItemView::Activate() {
    constexpr float RevealSeconds = 0.15f;
    const Action<> liftBlur = Bind(this, [this] { blurImage->GetObject()->SetActive(false); });
    _reveal.Kill();
    _reveal = Tweens::Sequence(this)
                  .Append(Tweens::Fade(canvasGroup, 1, RevealSeconds))
                  .Join(Tweens::Scale(GetTransform(), 1.0f, RevealSeconds))
                  .OnComplete(Bind(this, [this, liftBlur] {
                      SetTouchable(true);
                      _blurLift = Tweens::Delay(_blurLingerSeconds, liftBlur).Unscaled();
                  }));
}

void RewardItemView::SetTouchable(bool isTouchable) {
    canvasGroup->SetInteractable(isTouchable);
    canvasGroup->SetBlocksTouches(isTouchable);
}

void RewardItemView::FlyToGarage(RewardType type, int id) const {
    if (!ConfigData::Flags().IsInMacth) PlayRewardEffect.CallIfSet(GetTransform(), type, id);
}

void RewardItemView::SetCarIcon(Weak<Image> image, int carId) {
    const auto car = ConfigData::GetCarById(carId);
    if (image && car) LoadingHelper::LoadSpriteAsync(image, IconKeys::OfCar(*car));
}

}  // namespace ui
