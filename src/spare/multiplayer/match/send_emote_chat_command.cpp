#include "spare/multiplayer/match/send_emote_chat_command.h"

#include "multiplayer/match/hazard_hits.h"

namespace multiplayer {

Shared<NetworkCommandBlueprint::Command> SendEmoteChatCommandBlueprint::CreateCommand() const {
    const auto car = CarById(NetworkId);
    return New<NetworkCommandBlueprint::Command>(fmt::format("{} Send Emote", car->Name()),
                                                 [car, emote = EmoteId] { car->SendEmote.Raise(emote); });
}

}  // namespace multiplayer
