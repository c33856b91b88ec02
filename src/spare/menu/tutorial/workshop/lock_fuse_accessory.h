#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// A padlock over a control. It shakes open when it appears, and then leads the fuse tutorial on.
class LockFuseAccessory : public Component {
public:
    DESCRIBED(LockFuseAccessory);

    void PlayAnimUnlock();

private:
    void WhenEnabled() override;
    void WhenDisabled() override { button->SetInteractable(true); }
    Task<> Open();

    Weak<Button> button;
    Weak<Image> lockImage;
    Weak<Sprite> lockSprite;
    Weak<Sprite> unlockSprite;
    float shakeDuration = 0.5f;
    int shakeVibrato = 10;
    float shakeStrength = 90;  ///< Degrees.
    float timeHide = 1;        ///< Seconds.
};

}  // namespace menu
