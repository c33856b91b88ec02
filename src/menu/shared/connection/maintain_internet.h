#pragma once

#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Beside the layer of a screen that is of no use offline. When the connection is lost while that is shown, it says so
/// once, and then leads back to the home screen.
class MaintainInternet : public Component {
public:
    DESCRIBED(MaintainInternet);

    /// After the return to the home screen.
    Event<> OnInternetDisconnected;

private:
    void WhenCreated() override;
    void EachPhysicsStep() override;

    Task<> Check();
    void ShowMainMenu();
    Task<> LeaveMultiplayer();

    Weak<LayerBase> mainLayer;
    float timeDelay = 0.2f;  ///< For how long the connection may be gone without a word, in scaled seconds.

    /// The connection is not watched: it is being checked, the player has been told, or the menu is out of sight.
    bool _isNoInternet = false;
};

}  // namespace menu
