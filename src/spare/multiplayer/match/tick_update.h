#pragma once

#include "multiplayer/match/herald.h"

namespace multiplayer {

/// To a match server that handles it: the lane and the place of a car at one tick. The present one refuses whoever
/// sends it, and goes by the heralds' calls.
struct TickUpdateMsgCmd {
    InputPayload ToInputPayload() const { return Input; }
    StatePayload ToStatePayload() const { return {Input.Tick, Distance, ForwardSpeed}; }

    void Serialize(NetDataWriter& writer) const { writer.PutAll(NetworkId, Input, Distance, ForwardSpeed); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(NetworkId, Input, Distance, ForwardSpeed); }

    std::int8_t NetworkId = 0;
    InputPayload Input;
    float Distance = 0;
    float ForwardSpeed = 0;
};

/// Sends it, if this client owns the car. It may get lost.
void SendCommandTickUpdateToServer(const Herald& herald, const InputPayload& input, const StatePayload& state);
/// The same by the herald's calls.
void CmdSendStateToServer(const Herald& herald, const InputPayload& input, const StatePayload& state);

}  // namespace multiplayer
