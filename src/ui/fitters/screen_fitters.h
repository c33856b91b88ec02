#pragma once

#include "engine/core/global.h"
#include "engine/gui/canvas.h"
#include "ui/layer.h"

namespace ui {

/// Scales its root canvas by the screen's height, or by its width when the screen is too narrow for that.
class CanvasScalerCustom : public Component {
public:
    DESCRIBED(CanvasScalerCustom);

    struct Scaling {
        Vector2 ReferenceResolution;
        float MatchWidthOrHeight = 0;
    };

    /// As it was when the latest scaler started.
    static Scaling StartScaling() { return Global<Scaling>(); }

    void SetMatchWidthOrHeight();

    Vector2 ReferenceResolution{886, Canvas::ReferenceHeight};

private:
    void WhenStarted() override;

    Weak<Canvas> _canvas;
    float _match = 1;
};

}  // namespace ui
