#include "ui/effects/take_item_effector.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(TakeItemEffector, FIELD(_imageEffect), FIELD(_duration), FIELD(_easeDo));

namespace {

constexpr float PulseDelay = 0.3f;
constexpr float PulseScale = 1.35f;
constexpr float PulseStartAlpha = 0.4f;
constexpr float PulseEndAlpha = 0.1f;

}  // namespace

void TakeItemEffector::OnTakeItem(Action<> callBack) {
    ResetEffect();
    sequence = Tweens::Sequence(this)
                   .After(PulseDelay)
                   .Append(Tweens::Scale(GetTransform(), PulseScale, _duration).With(_easeDo))
                   .Join(Tweens::Fade(_imageEffect, PulseEndAlpha, _duration))
                   .OnComplete([image = _imageEffect, callBack] {
                       image->GetTransform()->SetLocalScale({});
                       callBack();
                   });
}

void TakeItemEffector::ResetEffect() {
    sequence.Kill();
    GetTransform()->SetLocalScale(Vectors::One);
    _imageEffect->SetAlpha(PulseStartAlpha);
}

}  // namespace ui
