#pragma once

#include "services/events/slots.h"
#include "services/multiplayer/pvp_enums.h"

/// Chats and emotes.
namespace services::EventManager {

inline constexpr Multicast<> OnAnyChatSend;
inline constexpr Multicast<> OnChatItemInteract;
inline constexpr Multicast<> OnUpdatedEmotesEquiped;
inline constexpr Multicast<> OnUpdatedEmotesOwned;

}  // namespace services::EventManager

namespace services::MultiplayEventManager {

inline constexpr Chain<void(PVPSection)> StartConnectToServer;
inline constexpr Chain<> QuitLobbyWithChatLayer;

}  // namespace services::MultiplayEventManager
