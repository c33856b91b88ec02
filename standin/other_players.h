#pragma once

#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/rank/leaderboard.h"
#include "data/rules/player/new_account.h"
#include "standin/database.h"

/// What the other players may see of an account: never its balances, mails, devices or sign-ins.
namespace standin {

Shared<PlayerInfoLeaderboard> InfoOf(const Account& account, FriendStatus state = FriendStatus::None);

/// Thousands can ask one player, or block them. The latest are enough.
constexpr int MostOfARelation = 200;

/// Those with whom the account has a relation, each with its state.
List<Shared<PlayerInfoLeaderboard>> RelationsOf(Database& database, const std::string& accountId);

Shared<GetOtherProfileResponseData> ProfileOf(const Account& account);
Shared<PlayerData> PublicDataOf(const Account& account);

using Rules::PublicInstanceId;

/// The car with its parts, by either form of its id; absent when the account has no such car.
Shared<CarData> PublicCarOf(const Account& account, const String& instanceId);
List<Shared<AccessoryData>> PublicPartsOf(const Account& account, const String& carInstanceId);

}  // namespace standin
