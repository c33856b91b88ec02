#include "ui/fitters/screen_fitters.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace ui {

DESCRIBE(CanvasScalerCustom, FIELD(ReferenceResolution), FIELD(_canvas), METHOD(SetMatchWidthOrHeight));
DESCRIBE(RescaleBackground, METHOD(Rescale));

namespace {

constexpr float NarrowestRatioByHeight = 0.45f;

float ScreenRatio() {
    return Screen::Size().x / Screen::Size().y;
}

}  // namespace

void CanvasScalerCustom::SetMatchWidthOrHeight() {
    _match = ScreenRatio() > NarrowestRatioByHeight ? 1 : 0;
    if (Screen::Size().x == ReferenceResolution.x) _match = 0.5f;
    _canvas->SetScaling(ReferenceResolution, _match);
}

void CanvasScalerCustom::WhenStarted() {
    SetMatchWidthOrHeight();
    Global<Scaling>() = {ReferenceResolution, _match};
    Screen::OnResized() += Bind(this, &CanvasScalerCustom::SetMatchWidthOrHeight);
}

void RescaleBackground::Rescale() {
    if (ScreenRatio() <= 1) return;
    const float scale = std::ceil(ScreenRatio() * 10) / 10;
    GetTransform()->SetLocalScale({scale, scale, 1});
}

}  // namespace ui
