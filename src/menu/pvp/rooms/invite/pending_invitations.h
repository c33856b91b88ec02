#pragma once

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "menu/layer.h"

/// Whom the player has just invited into the room, from whatever screen. They cannot be invited again for a while.
namespace menu::PendingInvitations {

/// Sends the invitations and remembers them.
void Invite(const List<String>& accountIds);

bool HasInvitedUser(const String& accountId);
/// In seconds; 0 without an invitation.
float GetInvitedUserTimeLeft(const String& accountId);
/// Says in how many minutes the player can be invited again.
void TellTimeLeft(const String& accountId);
void RemoveInvitedUser(const String& accountId);

}  // namespace menu::PendingInvitations
