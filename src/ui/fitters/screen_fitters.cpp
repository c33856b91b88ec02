#include "ui/fitters/screen_fitters.h"

#include "engine/core/describe.h"
#include "engine/platform/screen.h"

namespace ui {

DESCRIBE(CanvasScalerCustom, FIELD(ReferenceResolution), FIELD(_canvas), METHOD(SetMatchWidthOrHeight));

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

}  // namespace ui
