#pragma once

#include "race/hud/screen/hud_anim_controller.h"
#include "race/layer.h"

namespace race {

/// Brings the HUD in as soon as its scene starts.
class NetworkHUDAnimController : public BaseHUDAnimController {
public:
    DESCRIBED(NetworkHUDAnimController);

private:
    void WhenStarted() override;
};

}  // namespace race
