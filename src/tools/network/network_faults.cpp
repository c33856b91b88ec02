#include "tools/network/network_faults.h"

#include <cmath>

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "engine/core/build_kind.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/net/link.h"
#include "engine/scene/scene.h"
#include "engine/tasks/wait.h"
#include "multiplayer/matchmaking/client_match_making.h"
#include "race/session/race_scenes.h"
#include "services/race/game_static.h"

namespace tools {

using namespace multiplayer;

DESCRIBE(ChangeLatencyTool, FIELD(_slider), FIELD(_latencyText), FIELD(_onChangeLatency), METHOD(ChangeLatencyInGame),
         METHOD(ChangeLatencyLobby));
DESCRIBE(ChangePackageLossTool, FIELD(_slider), FIELD(_packageLossText), FIELD(_onChangePackageLoss),
         METHOD(ChangePackageLossInGame), METHOD(ChangePackageLossLobby));
DESCRIBE(FakeDisconnect, FIELD(_toggleButton), FIELD(_text), FIELD(_enableSprite), FIELD(_disableSprite),
         FIELD(_buttonImage), FIELD(_onDisconnect), METHOD(FakeDisconnectInGame), METHOD(FakeDisconnectLobby));
DESCRIBE(NetworkUsageMonitor, FIELD(underlyingTransport).Optional(), FIELD(_label));

namespace {

constexpr float RacePauseSeconds = 2;
constexpr float LobbyPauseSeconds = 0.5f;
constexpr float LobbyBlockSeconds = 10;

void SilenceRace(bool isBlackout) {
    if (const auto client = ClientNetworkManager::Instance()) client->SetBlackout(isBlackout);
}

/// An optimised game ignores the conditions of its links unless it is told otherwise before they connect.
class NetworkFaultsStarter : public Component {
public:
    DESCRIBED(NetworkFaultsStarter);

private:
    void WhenCreated() override {
        if (!IsDeveloperBuild) Link::SetConditionsOfAll({});
    }
};

DESCRIBE(NetworkFaultsStarter);

}  // namespace

void NetworkFaultSlider::WhenStarted() {
    StartRoutine(ShowOnline());
}

void NetworkFaultSlider::WhenDisabled() {
    if (_slider->Value() > 0) Change(0);  // The next copy of the tool begins at 0 too.
}

Routine NetworkFaultSlider::ShowOnline() {
    constexpr int FramesUntilModeIsKnown = 5;
    for (int frame = 0; frame < FramesUntilModeIsKnown; ++frame) co_await NextFrame();
    if (Scenes::Named(RaceScenes::Race) && GameStatic::Network() == GameMode::PvE) {
        GetObject()->SetActive(false);
        co_return;
    }
    _slider->OnValueChanged += Bind(this, &NetworkFaultSlider::Change);
}

void ChangeLatencyTool::ChangeLatencyInGame(float latency) {
    ShowLatency(latency);
    Broker().OnChangeLatencyInGame.Raise(latency);
}

void ChangeLatencyTool::ChangeLatencyLobby(float latency) {
    ShowLatency(latency);
    Broker().OnChangeLatencyLobby.Raise(latency);
}

void ChangeLatencyTool::ShowLatency(float latency) {
    _latencyText->SetText(fmt::format("{:.0f}", std::floor(latency)));
}

void ChangePackageLossTool::ChangePackageLossInGame(float rate) {
    ShowRate(rate);
    Broker().OnChangePackageLossInGame.Raise(rate);
}

void ChangePackageLossTool::ChangePackageLossLobby(float rate) {
    ShowRate(rate);
    Broker().OnChangePackageLossLobby.Raise(rate);
}

void ChangePackageLossTool::ShowRate(float rate) {
    _packageLossText->SetText(fmt::format("{:.2f}", rate));
}

void FakeDisconnect::WhenStarted() {
    _toggleButton->OnClick += Bind(this, [this] { _onDisconnect.Raise(); });
}

void FakeDisconnect::WhenDestroyed() {
    if (isConnected) _connection(false);  // Nobody could lift it any more.
}

void FakeDisconnect::FakeDisconnectInGame() {
    StartRoutine(Switch(&SilenceRace, RacePauseSeconds));
}

void FakeDisconnect::FakeDisconnectLobby() {
    if (!isButtonActive) return;
    StartRoutine(Switch(&Client_MatchMaking::SetBlackout, LobbyPauseSeconds));
    _unblocking.Stop();
    if (isConnected) _unblocking = StartRoutine(UnblockLater());
}

Routine FakeDisconnect::Switch(Connection connection, float pauseSeconds) {
    if (!isButtonActive) co_return;
    isButtonActive = false;
    _connection = connection;
    _buttonImage->SetSprite(_disableSprite);
    Cut(!isConnected);
    co_await WaitSeconds(pauseSeconds);
    isButtonActive = true;
    _buttonImage->SetSprite(_enableSprite);
}

Routine FakeDisconnect::UnblockLater() {
    co_await WaitSeconds(LobbyBlockSeconds);
    Cut(false);
}

void FakeDisconnect::Cut(bool isCut) {
    isConnected = isCut;
    _text->SetText(isCut ? "Reconnect" : "Disconnect");
    _connection(isCut);
}

void NetworkUsageMonitor::WhenStarted() {
    if (!underlyingTransport) underlyingTransport = ClientNetworkManager::Instance();
    if (!underlyingTransport) Log::Error("UnderlyingTransport is not assigned in Test!");
}

void NetworkUsageMonitor::EachFrame() {
    if (!underlyingTransport) return;
    const auto& connection = underlyingTransport->Connection();
    _label->SetText(Total(connection.SentBytes() + connection.ReceivedBytes()));
}

std::string NetworkUsageMonitor::Total(std::int64_t bytes) {
    const auto total = static_cast<double>(bytes);
    if (bytes >= 1 << 30) return fmt::format("{:.2f} GB", total / (1 << 30));
    if (bytes >= 1 << 20) return fmt::format("{:.2f} MB", total / (1 << 20));
    if (bytes >= 1 << 10) return fmt::format("{:.2f} KB", total / (1 << 10));
    return fmt::format("{} Bytes", bytes);
}

}  // namespace tools
