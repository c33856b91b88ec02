#pragma once

#include "engine/gui/canvas.h"
#include "spare/ui/opening/opening_preset.h"
#include "ui/layer.h"

namespace ui {

/// An opening motion of one popup's own.
class AnimUISimulator : public Component {
public:
    DESCRIBED(AnimUISimulator);

    void OnPlayAnim() { _motion.Play(this, ScaleRect, DimCanvasGroup); }

    bool IsUpdate = false;  ///< Plays it once, in the next frame.

private:
    void EachFrame() override;

    Weak<RectTransform> ScaleRect;
    Weak<CanvasGroup> DimCanvasGroup;
    OpeningMotion _motion;
};

}  // namespace ui
