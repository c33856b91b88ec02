#pragma once

#include "standin/database.h"

/// The server's other players: ordinary accounts with a past, but that no device can sign in to.
namespace standin::Residents {

constexpr int Count = 120;

/// The account id of one, counted from 0.
String IdOf(int number);

/// Moves them in, unless they are there already. They are the same on every server with the same configuration.
void MoveIn(Database& database);

}  // namespace standin::Residents
