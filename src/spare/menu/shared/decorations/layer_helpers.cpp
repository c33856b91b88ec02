#include "spare/menu/shared/decorations/layer_helpers.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "ui/layers/layer_manager.h"

namespace menu {

DESCRIBE(ClickHideObject);
DESCRIBE(FixInLayer, FIELD(LayerType));
DESCRIBE(CanvasSorting);
DESCRIBE_ENUM(LayerAnimator::BlurType, None, AppearGradually);
DESCRIBE_ENUM(LayerAnimator::ScaleType, None, OverToCenter);
DESCRIBE(LayerAnimator, FIELD(blurType), FIELD(scaleType), FIELD(duration), FIELD(scaleStart), FIELD(blurStart),
         METHOD(ShowAnim));
DESCRIBE(PlayUIFX, FIELD(Particles), METHOD(Play));

void ClickHideObject::LateInFrame() {
    if (Input::PointerWentDown()) GetObject()->SetActive(false);
}

void FixInLayer::LateInFrame() {
    const auto layers = LayerManager::Instance();
    if (layers) _canvasGroup->SetAlpha(layers->GetLastStackLayerType().Contains(LayerType) ? 1 : 0);
}

void LayerAnimator::ShowAnim() {
    Tweens::Kill(this);
    if (scaleType == ScaleType::OverToCenter)
        Tweens::Scale(GetTransform(), 1, duration).From(scaleStart).With(Ease::InOutBack).OwnedBy(this);
    if (blurType == BlurType::AppearGradually)
        Tweens::Fade(Find<CanvasGroup>(), 1, duration).From(blurStart).With(Ease::InQuad).OwnedBy(this);
}

void PlayUIFX::Play() {
    for (const auto& effect : Particles) effect->Play();
}

}  // namespace menu
