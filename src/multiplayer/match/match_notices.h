#pragma once

#include "engine/gui/text/text.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Asks the player to wait for the others, then counts an online race's start down. After a finish, it asks again.
class MultiplayNoticeUI : public Component {
public:
    DESCRIBED(MultiplayNoticeUI);

    /// Asks the player to wait. The notice goes after a while, or when the countdown begins.
    void Display();
    void OnStartGame();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void AskToWait();
    void AskToWaitForFinishes();
    void Show(std::string_view text);
    void ShowCount();
    Routine CountDown();

    Weak<Text> _text;
    int _count = 3;
    bool _started = false;
    bool _displayed = false;
    RoutineHandle _countDown;
};

enum class ConnectionQuality { POOR, FAIR, GOOD, EXCELLENT };

/// The round trip to the match server, in the colour of its quality.
class NetworkPingUI : public Component {
public:
    DESCRIBED(NetworkPingUI);

    static ConnectionQuality EvaluateConnectionQuality(int ping);
    static Color GetColorFromQuality(ConnectionQuality quality);

private:
    void WhenCreated() override;
    void EachFrame() override;

    Weak<Text> _pingText;
};

}  // namespace multiplayer
