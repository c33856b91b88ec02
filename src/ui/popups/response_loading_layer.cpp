#include "ui/popups/response_loading_layer.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "services/cache/back_key.h"
#include "ui/popups/response_cover.h"

namespace ui {

DESCRIBE(ResponseLoadinglayer, FIELD(canvasGroup), FIELD(_iconTransform), FIELD(exitButton), FIELD(_rotateSpeed),
         FIELD(timeShowExit), FIELD(_secondsToShade), FIELD(_fadeSeconds));

void ResponseLoadinglayer::WhenCreated() {
    EventManager::ShowReponseLoading.Set(Bind(this, &ResponseLoadinglayer::ShowLoadingLayer));
    exitButton->OnClick += Bind(this, &ResponseLoadinglayer::Close);
    GiveUp();
}

void ResponseLoadinglayer::GiveUp() {
    ResponseCover::GiveUp();
    ShowLoadingLayer(false);
}

void ResponseLoadinglayer::Close() {
    _closedAt = Time::UnscaledNow();
    GiveUp();
}

bool ResponseLoadinglayer::HasJustBeenClosed() const {
    return _closedAt && Time::UnscaledNow() - *_closedAt < 2 * timeShowExit;
}

void ResponseLoadinglayer::EachFrame() {
    _iconTransform->Rotate({0, 0, _rotateSpeed * Time::Delta()});
}

void ResponseLoadinglayer::ShowLoadingLayer(bool isShow) {
    Log::Info("ShowLoadingLayer: {}", isShow ? "True" : "False");
    StopRoutines();
    isShow ? BackKey::Hold(this) : BackKey::LetGo(this);
    const bool wasShown = GetObject()->IsActiveSelf();
    GetObject()->SetActive(isShow);
    if (isShow) StartRoutine(OfferExit());
    if (isShow && wasShown) return;

    // It takes all touches and the back key at once. Most answers come so soon, though, that a shade would only
    // flicker.
    constexpr float Unseen = 0.01f;
    Tweens::Kill(canvasGroup);
    canvasGroup->SetAlpha(isShow ? Unseen : 0);
    if (isShow) Tweens::Fade(canvasGroup, 1, _fadeSeconds).After(_secondsToShade);
}

Routine ResponseLoadinglayer::OfferExit() {
    exitButton->GetObject()->SetActive(false);
    co_await WaitSeconds(timeShowExit);
    exitButton->GetObject()->SetActive(true);
    co_await WaitSeconds(timeShowExit);
    GiveUp();
}

}  // namespace ui
