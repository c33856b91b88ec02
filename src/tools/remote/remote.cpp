/*
 * Runs the screen of the remote control, which connects to a target and sends it commands. The
 * fields are filled from the stored settings on creation, and the link opens when the object is
 * enabled. `Connect` reads the fields, and once the target accepts, `OnConnected` moves the screen
 * on and stores the address. Commands go to the manager's `Peer`, and nothing is sent while there
 * is none.
 */
#include "tools/remote/remote.h"

#include "data/device/config.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/text/parse.h"
#include "race/session/preparation/vehicle_information.h"
#include "tools/panel/device_account_tool.h"
#include "tools/panel/tool_sections.h"
#include "tools/remote/network_data_sender.h"
#include "tools/remote/remote_settings.h"

namespace tools {

DESCRIBE(Remote, FIELD(_canvas), FIELD(_raceInformation), FIELD(_remoteUIController), FIELD(_ipAddressInput),
         FIELD(_portInput), FIELD(_ipChangeInput), FIELD(_portChangeInput), FIELD(_keyChangeInput), METHOD(Connect),
         METHOD(SendReplay), METHOD(SendMatchStats), METHOD(ChangeConnectionData), METHOD(SendChangeConnection),
         METHOD(Close));

namespace {

constexpr std::string_view AddressKey = "IpAddress";
constexpr std::string_view PortKey = "Port";
constexpr std::string_view Loopback = "127.0.0.1";
constexpr int UsualPort = 9050;
// A port number has 16 bits.
constexpr int HighestPort = 65'535;

void Tell(const std::string& notice) {
    // Without a panel there is nowhere to show the notice, and it is dropped.
    if (const auto panel = DeviceAccountTool::Instance()) panel->ShowNotification(notice);
}

/// Says so when the field has no port. 0 then.
int ReadPort(const Weak<InputField>& field) {
    // 0 can stand for "no port" because it lies outside the accepted range. The text "abc" gives 0
    // and "70000" exceeds `HighestPort`; both end in the notice.
    const int port = Remote::ParsePort(field->GetText(), 0);
    if (port > 0 && port <= HighestPort) return port;
    Tell("A port is a number from 1 to 65535.");
    return 0;
}

}  // namespace

void Remote::WhenCreated() {
    LoadConnectionSettings();
}

void Remote::WhenEnabled() {
    // The canvas comes back when the connection ends.
    _networkManager.StartListening(Bind(this, &Remote::OnConnected), Bind(this, [this] { _canvas->SetEnabled(true); }),
                                   {});
}

void Remote::Connect() {
    const int port = ReadPort(_portInput);
    if (port == 0) return;
    const auto key = Content::Load<RemoteSettings>("RemoteSettings")->ConnectionKey;
    _networkManager.Connect(_ipAddressInput->GetText(), port, key);
}

void Remote::OnConnected() {
    _remoteUIController->SetRemoteUIState(RemoteUIState::Connected, false);
    // Saving waits until the target has accepted, so an address that fails to connect does not
    // replace the stored one.
    SaveConnectionSettings(_ipAddressInput->GetText(), ParsePort(_portInput->GetText(), 0));
}

void Remote::SendReplay() {
    if (_networkManager.Peer) NetworkDataSender::SendReplay(*_networkManager.Peer);
}

void Remote::SendMatchStats() {
    // This check comes first because `First` needs an entry. Only that first car is sent, even if
    // there are more.
    if (_raceInformation->VehicleInfos.IsEmpty()) return Tell("There is no car to send before the first race.");
    if (_networkManager.Peer)
        NetworkDataSender::SendMatchStats(*_networkManager.Peer, *_raceInformation->VehicleInfos.First());
}

void Remote::ChangeConnectionData() {
    _remoteUIController->SetRemoteUIState(RemoteUIState::ChangeConnectionData, false);
}

void Remote::SendChangeConnection() {
    const int port = ReadPort(_portChangeInput);
    // The port is read before the peer is looked at, so a bad port is reported even when no target
    // is connected.
    if (port == 0 || !_networkManager.Peer) return;
    NetworkDataSender::SendChangeConnectionData(*_networkManager.Peer, _ipChangeInput->GetText(), port,
                                                _keyChangeInput->GetText());
}

void Remote::Close() {
    // The object is not destroyed directly, because its switch would stay on and make a new copy
    // at the next scene load.
    ToolSwitch::SwitchOff(GetObject());
}

void Remote::SaveConnectionSettings(const std::string& ip, int port) {
    Config::SetString(AddressKey, ip);
    Config::SetInt(PortKey, port);
}

void Remote::LoadConnectionSettings() {
    // With nothing stored yet, the fields start with `Loopback` and `UsualPort`.
    _ipAddressInput->SetTextWithoutNotify(Config::TryGetString(AddressKey, Loopback));
    _portInput->SetTextWithoutNotify(std::to_string(Config::TryGetInt(PortKey, UsualPort)));
}

// The default stands in only for text that is no int. The range is not checked here: "70000" comes
// back as 70000, and `ReadPort` is what refuses it.
int Remote::ParsePort(const std::string& portText, int defaultValue) {
    return ParseNumber<int>(portText).value_or(defaultValue);
}

}  // namespace tools
