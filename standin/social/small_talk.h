#pragma once

#include <vector>

#include "standin/database.h"

namespace standin::SmallTalk {

/// What the residents of a new server have said before the first player comes, so that nobody finds an empty chat.
void Begin(Database& database, const std::vector<Shared<Account>>& residents);

}  // namespace standin::SmallTalk
