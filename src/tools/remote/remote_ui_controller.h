#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

enum class RemoteUIState { Disconnected, Connected, ChangeConnectionData };
DESCRIBED_ENUM(RemoteUIState);

/// Shows one of the remote control's panels, and leads back through those before it.
class RemoteUIController : public Component {
public:
    DESCRIBED(RemoteUIController);

    void SetRemoteUIState(RemoteUIState state, bool isBack);
    void BackButton();
    /// Adds a line for a device that has answered the scan.
    void SetScanResult(const std::string& result);

private:
    void WhenStarted() override;

    RemoteUIState _remoteUIState{};
    Weak<SceneObject> _remoteUIConnected;
    Weak<SceneObject> _remoteUIDisconnected;
    Weak<SceneObject> _remoteUIChangeConnectionData;
    Weak<Button> _backButton;
    Weak<Text> _scanResultText;

    std::vector<RemoteUIState> backState;
};

}  // namespace tools
