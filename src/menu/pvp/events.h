#pragma once

#include "services/events/slots.h"

namespace menu {
class ClientInRoom;
class RankModeItem;
}  // namespace menu

/// Between the PvP screens.
namespace services::EventManager {

inline constexpr Provider<void(String)> OnChangeLobbyRoomName;
inline constexpr Multicast<Weak<menu::RankModeItem>> OnShowRankModeInfo;
inline constexpr Multicast<> OnClaimPVPRankMilestone;

}  // namespace services::EventManager

namespace services::MultiplayEventManager {

inline constexpr Chain<void(bool)> OpenLobbyChatLayer;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> MuteAnLobbyParticipant;
inline constexpr Chain<void(Weak<menu::ClientInRoom>)> UnMuteAnLobbyParticipant;
/// Account ids.
inline constexpr Chain<void(List<String>)> OnInvitingAnUser;
inline constexpr Chain<> UpdatePVPLeaderBoardNotify;

}  // namespace services::MultiplayEventManager
