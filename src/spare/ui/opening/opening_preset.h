#pragma once

#include "engine/core/asset.h"
#include "engine/core/event.h"
#include "engine/gui/canvas.h"
#include "engine/math/vector.h"
#include "ui/layer.h"

namespace ui {

/// How a popup opens: the dim fades in, and half way through that the panel grows past its size and settles.
struct OpeningMotion {
    DESCRIBED(OpeningMotion);

    /// Runs on the host. `dimDone` is called when the dim has its alpha, which may be before the panel rests.
    void Play(Weak<Component> host, Weak<RectTransform> panel, Weak<CanvasGroup> dim, Action<> dimDone = {}) const;

    Vector2 scaleValueUp{1.06f, 1.06f};
    Vector2 scaleValueDown{1, 1};
    float AlphaValue = 1;
    float DurationAlpha = 0.2f;
    float DurationScaleUP = 0.15f;
    float DurationScaleDOWN = 0.1f;
};

/// An opening motion that several popups share.
class AnimUIObject : public Asset {
public:
    DESCRIBED(AnimUIObject);

    void OnPlayAnim(Weak<Component> host, Weak<RectTransform> scaleRect, Weak<CanvasGroup> dimCanvasGroup);

    OpeningMotion Motion;
    Event<> onDoneAnim;  ///< Whichever popup has played it.
};

}  // namespace ui
