#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"
#include "ui/layers/layer_type.h"

namespace ui {
struct ShowLayerData;
}

namespace menu {

/// Turns the music down, or up, while a screen is shown.
class SoundControlHelper : public Component {
public:
    DESCRIBED(SoundControlHelper);

    void OnShowGarage(Shared<ShowLayerData> listStackLayer);
    void OnHideGarage() { SetMusic(1); }

private:
    void WhenCreated() override;
    void WhenDestroyed() override { SetMusic(1); }
    /// As a share of the player's setting.
    static void SetMusic(float share);

    LayerType layerType{};
    float soundValue = 1;
};

}  // namespace menu
