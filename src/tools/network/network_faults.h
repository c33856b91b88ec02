#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "multiplayer/match/client_network_manager.h"
#include "tools/layer.h"

namespace tools {

/// What the sliders of the network tools share. A race on this device alone has none.
class NetworkFaultSlider : public Component {
protected:
    void WhenStarted() override;
    void WhenDisabled() override;

    virtual void Change(float value) = 0;

    Weak<Slider> _slider;

private:
    Routine ShowOnline();
};

/// Delays what is sent and received, by milliseconds.
class ChangeLatencyTool : public NetworkFaultSlider {
public:
    DESCRIBED(ChangeLatencyTool);

private:
    void Change(float value) override { _onChangeLatency.Raise(value); }

    void ChangeLatencyInGame(float latency);
    void ChangeLatencyLobby(float latency);
    void ShowLatency(float latency);

    Weak<Text> _latencyText;
    Event<float> _onChangeLatency;  ///< Has one of the two as its listener.
};

/// Loses so many per cent of the packets.
class ChangePackageLossTool : public NetworkFaultSlider {
public:
    DESCRIBED(ChangePackageLossTool);

private:
    void Change(float value) override { _onChangePackageLoss.Raise(value); }

    void ChangePackageLossInGame(float rate);
    void ChangePackageLossLobby(float rate);
    void ShowRate(float rate);

    Weak<Text> _packageLossText;
    Event<float> _onChangePackageLoss;
};

/// Silences a connection, so that both ends take it for lost, and lets it speak again.
class FakeDisconnect : public Component {
public:
    DESCRIBED(FakeDisconnect);

private:
    using Connection = void (*)(bool isBlackout);

    void WhenStarted() override;
    void WhenDestroyed() override;

    void FakeDisconnectInGame();
    void FakeDisconnectLobby();
    Routine Switch(Connection connection, float pauseSeconds);
    Routine UnblockLater();
    void Cut(bool isCut);

    Weak<Button> _toggleButton;
    Weak<Text> _text;
    Weak<Sprite> _enableSprite;
    Weak<Sprite> _disableSprite;
    Weak<Image> _buttonImage;
    Event<> _onDisconnect;  ///< Has one of the two as its listener.

    Connection _connection = nullptr;
    RoutineHandle _unblocking;
    bool isConnected = false;  ///< The connection is cut.
    bool isButtonActive = true;
};

/// Shows how much a race has sent and received.
class NetworkUsageMonitor : public Component {
public:
    DESCRIBED(NetworkUsageMonitor);

    /// "1.50 KB"
    static std::string Total(std::int64_t bytes);

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<multiplayer::ClientNetworkManager> underlyingTransport;
    Weak<Text> _label;
};

}  // namespace tools
