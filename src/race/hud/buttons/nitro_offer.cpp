#include "race/hud/buttons/nitro_offer.h"

#include "common/events/static_event_broker.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "race/hud/buttons/nitro_button.h"
#include "race/hud/start/count_down_text_animation.h"

namespace race {

DESCRIBE(NitroButtonAds, FIELD(_buttonNitro), FIELD(_haloRect), FIELD(_iconRect), FIELD(_rectPanel),
         FIELD(_canvasGroupIcon), FIELD(_durationFade));
DESCRIBE(NitroButtonControl, FIELD(_nitroButton), FIELD(_nitroButtonAds), FIELD(_countDownUi));
DESCRIBE(PopupNoAdsAvailable, FIELD(_buttonsHide), FIELD(_popup));

void NitroButtonAds::On() {
    constexpr float HaloTurnSeconds = 1.3f;
    constexpr float BobSeconds = 0.5f;
    SetEnabled(true);
    Slide(true);
    _rotateTween = Tweens::RotateLocal(_haloRect, Vector3(0, 0, 360), HaloTurnSeconds, Turn::Full)
                       .With(Ease::Linear)
                       .Repeat(Tween::Forever)
                       .Unscaled();
    _pingPongTween = Tweens::Punch(Tweens::AnchoredPositionOf(_iconRect), {0, 5, 0}, BobSeconds, {.Vibrato = 1})
                         .Repeat(Tween::Forever, Loop::Yoyo)
                         .Unscaled();
}

void NitroButtonAds::Off() {
    Slide(false).OnComplete(Bind(this, [this] { SetEnabled(false); }));
}

void NitroButtonAds::ClickNitroAds() {
    Broker().OnClickNitroAds.Raise();
}

void NitroButtonAds::WhenDisabled() {
    _buttonNitro->OnClick -= Bind(this, &NitroButtonAds::ClickNitroAds);
    _rotateTween.Kill();
    _pingPongTween.Kill();
}

Tween NitroButtonAds::Slide(bool isIn) {
    _canvasGroupIcon->SetBlocksTouches(isIn);
    Tweens::Slide(_rectPanel, Along::X, isIn ? _restX - _rectPanel->Width() : _restX, _durationFade)
        .With(isIn ? Ease::OutCubic : Ease::InCubic)
        .Unscaled();
    return Tweens::Fade(_canvasGroupIcon, isIn ? 1 : 0, _durationFade).Unscaled();
}

void NitroButtonControl::WhenCreated() {
    Broker().OnOpenNitroAds += Bind(this, &NitroButtonControl::OpenNitroAds);
    Broker().OnNitroAdsPause += Bind(this, &NitroButtonControl::NitroAdsPauseHander);
    Broker().OnNitroAdsResume += Bind(this, &NitroButtonControl::NitroAdsResumeHander);
    Broker().OnCloseNitroAds += Bind(this, &NitroButtonControl::NitroAdsClose);
}

void NitroButtonControl::OpenNitroAds() {
    if (_nitroButtonAds->IsEnabled()) return;
    _nitroButton->SetEnabled(false);
    _nitroButtonAds->On();
}

void NitroButtonControl::NitroAdsPauseHander(Action<> pause) {
    _nitroButton->SetEnabled(true);
    _countDownUi->ResetCount();
    pause();
}

void NitroButtonControl::NitroAdsResumeHander(bool isWatchedAds, Action<> resume) {
    if (isWatchedAds) _nitroButtonAds->Off();
    _countDownUi->StartResumeCountDown(std::move(resume));
}

void NitroButtonControl::NitroAdsClose() {
    _nitroButton->SetEnabled(true);
    _nitroButtonAds->Off();
}

void PopupNoAdsAvailable::Show(Action<> onShow, Action<> onHide) {
    _onHide = std::move(onHide);
    _popup->SetActive(true);
    onShow();
}

void PopupNoAdsAvailable::Hide() {
    _popup->SetActive(false);
    _onHide();
}

void PopupNoAdsAvailable::WhenCreated() {
    Broker().OnShowPopupNoAdsAvailable += Bind(this, &PopupNoAdsAvailable::Show);
    for (const auto& button : _buttonsHide) button->OnClick += Bind(this, &PopupNoAdsAvailable::Hide);
}

}  // namespace race
