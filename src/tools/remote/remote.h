#pragma once

#include <optional>
#include <string>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/input_field.h"
#include "tools/remote/network_manager.h"
#include "tools/remote/remote_ui_controller.h"

namespace race {
class RaceInformation;
}

namespace tools {

/// Controls another game on the same network: has it replay its race, drive with this device's car, or wait for its
/// remote at another address.
class Remote : public Component {
public:
    DESCRIBED(Remote);

    /// The default stands for whatever is no whole number.
    static int ParsePort(const std::string& portText, int defaultValue);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void EachFrame() override { _networkManager.PollEvents(); }
    void WhenDisabled() override { _networkManager.Stop(); }

    void Connect();
    void SendReplay();
    void SendMatchStats();
    void ChangeConnectionData();
    void SendChangeConnection();
    void Close();

    void OnConnected();
    void SaveConnectionSettings(const std::string& ip, int port);
    void LoadConnectionSettings();

    Weak<Canvas> _canvas;
    Weak<RaceInformation> _raceInformation;
    Weak<RemoteUIController> _remoteUIController;
    Weak<InputField> _ipAddressInput;
    Weak<InputField> _portInput;
    Weak<InputField> _ipChangeInput;
    Weak<InputField> _portChangeInput;
    Weak<InputField> _keyChangeInput;

    NetworkManager _networkManager;
};

}  // namespace tools
