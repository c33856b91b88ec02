#include "spare/multiplayer/match/tick_update.h"

#include "multiplayer/match/client_network_manager.h"

namespace multiplayer {

void SendCommandTickUpdateToServer(const Herald& herald, const InputPayload& input, const StatePayload& state) {
    const auto client = ClientNetworkManager::Instance();
    if (!herald.IsOwned() || !client || !client->IsConnected()) return;
    client->Send(TickUpdateMsgCmd{herald.NetworkId, input, state.Distance, state.ForwardSpeed}, Delivery::Unreliable);
}

void CmdSendStateToServer(const Herald& herald, const InputPayload& input, const StatePayload& state) {
    herald.CmdSendInputToServer(input);
    herald.CmdSendStatToServer(state);
}

}  // namespace multiplayer
