#include "ui/popups/response_loading_layer.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "services/events/overlay_events.h"

namespace ui {

DESCRIBE(ResponseLoadinglayer, FIELD(canvasGroup), FIELD(_iconTransform), FIELD(exitButton), FIELD(_rotateSpeed),
         FIELD(timeShowExit));

void ResponseLoadinglayer::WhenCreated() {
    EventManager::ShowReponseLoading.Set(Bind(this, &ResponseLoadinglayer::ShowLoadingLayer));
    exitButton->OnClick += Bind(this, [this] { ShowLoadingLayer(false); });
    ShowLoadingLayer(false);
}

void ResponseLoadinglayer::EachFrame() {
    _iconTransform->Rotate({0, 0, _rotateSpeed * Time::Delta()});
}

void ResponseLoadinglayer::ShowLoadingLayer(bool isShow) {
    Log::Info("ShowLoadingLayer: {}", isShow ? "True" : "False");
    StopRoutines();
    canvasGroup->SetAlpha(isShow ? 1 : 0);
    GetObject()->SetActive(isShow);
    if (isShow) StartRoutine(OfferExit());
}

Routine ResponseLoadinglayer::OfferExit() {
    exitButton->GetObject()->SetActive(false);
    co_await WaitSeconds(timeShowExit);
    exitButton->GetObject()->SetActive(true);
    co_await WaitSeconds(timeShowExit);
    ShowLoadingLayer(false);
}

}  // namespace ui
