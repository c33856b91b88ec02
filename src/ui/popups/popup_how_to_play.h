#pragma once

#include "ui/layers/layer_base.h"

namespace ui {

/// A page of instructions.
class PopupHowToPlay : public LayerBase {
public:
    DESCRIBED(PopupHowToPlay);

    // For the page's animation, which shows the nitro button at work. That widget belongs to the race, so the template
    // binds it to the events.
    void ShowNitro() { OnShowNitro.Raise(); }
    void UseNitro() { OnUseNitro.Raise(); }
    void StopNitro() { OnStopNitro.Raise(); }

private:
    void ClosePopup();

    Event<> OnShowNitro;
    Event<> OnUseNitro;
    Event<> OnStopNitro;
};

Task<> ShowHowToPlayLayer(Action<> onDone = {});

}  // namespace ui
