#include "ui/pressing/click_hiden_stack.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/scene.h"
#include "ui/layers/layer_game_play_ui_helper.h"
#include "ui/layers/open_layer.h"

namespace ui {

DESCRIBE(ClickHidenStack, FIELD(timeAllowReClick), FIELD(layerType), FIELD(onClick));

void ClickHidenStack::OnPointerClick(const PointerEvent&) {
    if (_timeClick && Time::Now() - *_timeClick < timeAllowReClick) return;

    _timeClick = Time::Now();
    if (LayerManager::Instance()) {
        CloseTopLayer();
    } else if (const auto host = Scenes::Find<LayerGamePlayUIHelper>()) {
        host->HideLayer(layerType);
    }
    onClick.Raise();
}

}  // namespace ui
