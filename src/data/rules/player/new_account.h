#pragma once

#include "data/records/player/player_data.h"

/// The rules of the player's state, which the offline twins and the game server's stand-in must agree on. They read
/// the installed configuration, and change nothing but the records that they are given.
namespace data::Rules {

/// For a new car or accessory: the device's id, then a random UUID.
String NewInstanceId(std::string_view deviceId);
/// Only what comes after the device's id, which is all that it takes to play the account. Neither other players nor the
/// log may have more.
String PublicInstanceId(const String& instanceId);

/// The configured starting state, without an account id. It shares nothing with the configuration. Throws without one.
Shared<PlayerData> MakeNewAccount(std::string_view deviceId, DateTime now);

}  // namespace data::Rules
