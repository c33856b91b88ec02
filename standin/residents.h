#pragma once

#include <set>

#include "standin/database.h"

/// The server's other players: ordinary accounts with a past, but that no device can sign in to.
namespace standin::Residents {

constexpr int Count = 120;

/// The account id of a resident, counted from 0.
String IdOf(int number);
/// The ids of those who live here.
std::set<std::string> All(Database& database);

/// Makes a resident anew. Their ranks go up with the number, and begin again after the highest.
Shared<Account> Make(int number);

/// Moves them in, unless they are there already. They are the same on every server with the same configuration.
void MoveIn(Database& database);

/// Some of them ask a new player for friendship.
void Greet(Database& database, const std::string& accountId);

/// Most accept a request after a short while, or decline it when a list is full, and a few never answer. Looks at those
/// whose while has passed since the last time.
void AnswerRequests(Database& database, DateTime lastTime);
/// Looks at all that one player has asked.
void AnswerRequestsOf(Database& database, const std::string& accountId);

}  // namespace standin::Residents
