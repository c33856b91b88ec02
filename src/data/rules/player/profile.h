#pragma once

#include "data/records/player/profile_requests.h"
#include "data/records/social/emote.h"
#include "data/rules/change.h"

namespace data::Rules {

/// Only the server can tell whether the name is free and decent.
Change ChangeNickName(const Shared<PlayerData>& player, const ChangeNickNameRequestData& request);

Change UnlockEmote(const Shared<PlayerData>& player, const BuyEmoteRequestData& request, DateTime now);

}  // namespace data::Rules
