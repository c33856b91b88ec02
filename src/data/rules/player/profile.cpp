/*
 * Carries out a player's requests to rename themselves or to unlock an emote. Both check the
 * request first, then open a change on the player, pay through it, and only then write the result.
 */
#include "data/rules/player/profile.h"

#include "data/config/profile_queries.h"
#include "data/config/shop_queries.h"
#include "data/rules/player/profile_texts.h"

namespace data::Rules {

Change ChangeNickName(const Shared<PlayerData>& player, const ChangeNickNameRequestData& request) {
    Require(IsNickname(request.newName), ReturnCode::InvalidNickname);
    Change change(player);
    // The price goes by the earlier renames, so it is looked up before the count rises.
    if (const auto price = ConfigData::GetChangeNickNamePrice(player->ChangeNameTimes)) change.Pay(*price, " ");
    player->NickName = request.newName;
    ++player->ChangeNameTimes;
    return change;
}

Change UnlockEmote(const Shared<PlayerData>& player, const BuyEmoteRequestData& request, DateTime now) {
    const auto emote = Found(ConfigData::GetEmoteByID(request.emoteID));
    Require(!player->OwnedEmoteIDs.Contains(emote->Id), ReturnCode::AlreadyExisted);
    Change change(player);
    // The emote is added only when PayFor returns true; otherwise the change goes back without it.
    if (change.PayFor({AdUnlockType::Emote, emote->Id, *emote->Price, emote->Name}, request.priceType, now))
        player->OwnedEmoteIDs.Add(emote->Id);
    return change;
}

}  // namespace data::Rules
