#include "spare/race/hud/screen/network_hud_anim_controller.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(NetworkHUDAnimController);

void NetworkHUDAnimController::WhenStarted() {
    constexpr float Seconds = 1;
    PutHUDAway();
    TransitionMiniGame(Seconds);
    HUDFadeIn(Seconds);
    for (auto& element : hudUis) element.ReturnDefaultPos(Seconds);
}

}  // namespace race
