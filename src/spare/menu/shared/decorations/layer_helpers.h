#pragma once

#include <vector>

#include "engine/effects/particle_system.h"
#include "engine/gui/canvas.h"
#include "menu/layer.h"
#include "spare/ui/effects/particle_sorting.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// Puts its object away at the next press anywhere.
class ClickHideObject : public Component {
public:
    DESCRIBED(ClickHideObject);

private:
    void LateInFrame() override;
};

/// Shows its object only while a layer of that type is on top.
class FixInLayer : public Component {
public:
    DESCRIBED(FixInLayer);

private:
    void WhenCreated() override { _canvasGroup = GetObject()->FindOrAdd<CanvasGroup>(); }
    void LateInFrame() override;

    ui::LayerType LayerType = ui::LayerType::None;
    Weak<CanvasGroup> _canvasGroup;
};

class CanvasSorting : public SortingOderBase {
public:
    DESCRIBED(CanvasSorting);

    void SetSortingOder(int value) override { Find<Canvas>()->SetSortingOrder(value); }
};

/// On a layer: how it comes into view. Bind `ShowAnim` to the layer's `OnShowLayer`.
class LayerAnimator : public Component {
public:
    DESCRIBED(LayerAnimator);

    enum class BlurType { None, AppearGradually };
    enum class ScaleType { None, OverToCenter };

private:
    void ShowAnim();

    BlurType blurType = BlurType::None;
    ScaleType scaleType = ScaleType::None;
    float duration = 0.25f;
    float scaleStart = 1.5f;
    float blurStart = 0;
};
DESCRIBED_ENUM(LayerAnimator::BlurType);
DESCRIBED_ENUM(LayerAnimator::ScaleType);

/// Several effects that are one.
class PlayUIFX : public Component {
public:
    DESCRIBED(PlayUIFX);

    void Play();

private:
    std::vector<Weak<ParticleSystem>> Particles;
};

}  // namespace menu
