#pragma once

#include <string>
#include <string_view>

#include "data/records/social/chat.h"
#include "standin/database.h"

/// The last messages of each hub.
namespace standin::ChatLog {

using Messages = List<Shared<ChatItemData>>;

constexpr int MostKept = 100;  ///< In each hub.

void Add(Database& database, const ChatItemData& message);
/// The oldest first, and never more than fits into one packet.
Messages Of(Database& database, std::string_view hubName);
/// Those of the account's private hubs, by hub.
Dictionary<String, Messages> PrivateOf(Database& database, const std::string& accountId);

/// Has the player's old messages show their new name or decoration.
void Restamp(Database& database, const Account& sender);

/// What the game shows beside a message: the sender's name and decorations.
void Stamp(ChatItemData& message, const Account& sender);

}  // namespace standin::ChatLog
