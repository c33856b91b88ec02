#include "ui/pressing/click_hiden_stack.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "ui/layers/layer_manager.h"

namespace ui {

DESCRIBE(ClickHidenStack, FIELD(_timeAllowReClick), FIELD(_layerType), FIELD(OnClick));

void ClickHidenStack::OnPointerClick(const PointerEvent&) {
    if (_timeClick && Time::Now() - *_timeClick < _timeAllowReClick) return;

    _timeClick = Time::Now();
    if (const auto stack = LayerManager::Instance()) {
        stack->HideLastStackLayer();
    } else {
        HideAuxiliaryLayerSlot.CallIfSet(_layerType);
    }
    OnClick.Raise();
}

}  // namespace ui
