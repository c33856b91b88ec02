#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/controls/button.h"
#include "ui/layer.h"

namespace ui {

/// Bounces its button after a click, and takes no other click meanwhile.
class ButtonAnim : public Component {
public:
    DESCRIBED(ButtonAnim);

    void OnClickBtn();
    void OnClickDone() { _button->SetInteractable(true); }

    Event<> OnCompleteAnimButton;

private:
    void WhenCreated() override;

    Weak<Button> _button;
    float _duration = 0.3f;
    Ease _ease = Ease::OutBack;
};

}  // namespace ui
