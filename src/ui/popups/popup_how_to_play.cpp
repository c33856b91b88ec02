/*
 * Opens the instructions as an ordinary popup and closes them again, with the nitro events and
 * methods registered by name for the template to bind.
 */
#include "ui/popups/popup_how_to_play.h"

#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"

namespace ui {

DESCRIBE(PopupHowToPlay, FIELD(OnShowNitro), FIELD(OnUseNitro), FIELD(OnStopNitro), METHOD(ShowNitro), METHOD(UseNitro),
         METHOD(StopNitro), METHOD(ClosePopup));

void PopupHowToPlay::ClosePopup() {
    CloseTopLayer();
}

Task<> ShowHowToPlayLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::PopupHowToPlay), {}, std::move(onDone));
}

}  // namespace ui
