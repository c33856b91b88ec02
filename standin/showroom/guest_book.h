#pragma once

#include "data/records/showroom/showroom_messages.h"
#include "standin/database.h"

/// Who has been in a showroom.
namespace standin::GuestBook {

/// False when it is still the visitor's last visit, or when one of the two blocks the other.
bool Sign(Database& database, const std::string& ownerId, const std::string& visitorId);

/// The latest ones, the last first.
List<Shared<ShowRoomVisitTime>> Of(Database& database, const std::string& ownerId);

}  // namespace standin::GuestBook
