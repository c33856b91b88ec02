#pragma once

#include "engine/gui/controls/button.h"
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
    void WhenCreated() override;

    Weak<Button> exitButton;
    Event<> OnShowNitro;
    Event<> OnUseNitro;
    Event<> OnStopNitro;
};

Task<> ShowHowToPlayLayer(Action<> onDone = {});

}  // namespace ui
