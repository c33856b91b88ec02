#include "multiplayer/matchmaking/matchmaking_ping_ui.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "services/race/game_static.h"
#include "services/settings/deployment.h"

namespace multiplayer {

DESCRIBE(MatchmakingPingUi, FIELD(_pingText));

void MatchmakingPingUi::WhenCreated() {
    ListenLater();
}

void MatchmakingPingUi::WhenDestroyed() {
    Broker().OnUpdatePingLobby -= Bind(this, &MatchmakingPingUi::UpdatePingLobby);
}

Task<> MatchmakingPingUi::ListenLater() {
    constexpr int FramesUntilReady = 5;
    co_await WaitFrames(FramesUntilReady, DestructionToken());
    Broker().OnUpdatePingLobby += Bind(this, &MatchmakingPingUi::UpdatePingLobby);
}

void MatchmakingPingUi::UpdatePingLobby(int ping) {
    _pingText->SetColor(NetworkPingUI::GetColorFromQuality(EvaluateConnectionQuality(ping)));
    _pingText->SetText(fmt::format("{}ms {}", ping, AddressToCodeName()));
}

ConnectionQuality MatchmakingPingUi::EvaluateConnectionQuality(int ping) {
    using enum ConnectionQuality;
    return ping < 100 ? EXCELLENT : ping < 200 ? GOOD : ping < 400 ? FAIR : POOR;
}

std::string MatchmakingPingUi::AddressToCodeName() {
    const auto region = GameStatic::ServerGamePlayName();
    if (region != EnumName(MultiplayerServer::None)) return region;

    const auto& address = GameStatic::Current().ServerGamePlayAddress;
    return !address.IsNullOrEmpty() && address == Deployment::Get("GameServerMM") ? "MM" : address.Str();
}

}  // namespace multiplayer
