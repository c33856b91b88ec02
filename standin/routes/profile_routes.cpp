// The player's name, decorations and emotes. What these check of a request is the example for other routes.

#include "data/config/car_queries.h"
#include "data/config/profile_queries.h"
#include "data/config/shop_queries.h"
#include "data/records/player/other_config.h"
#include "data/records/player/profile_requests.h"
#include "data/records/social/emote.h"
#include "data/records/telemetry/reports.h"
#include "data/records/values/identifi_data.h"
#include "data/rules/player/decorations.h"
#include "data/rules/player/new_account.h"
#include "data/rules/player/profile.h"
#include "data/rules/player/profile_texts.h"
#include "data/rules/social/banned_words.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "standin/routes/routes.h"
#include "standin/social/speech.h"

namespace standin {
namespace {

constexpr int MaxEmoteSlots = 32;

Shared<Bytes> GetProfile(Account& account) {
    return Wire(account.Profile);
}

void RequireDecent(const Call& call, const String& text) {
    Require(!BannedWords(call.Options.BannedWords).IsIn(text), ReturnCode::InvalidNickname);
}

void ChangeProfileDescription(Call& call, const ChangeProfileDescriptionRequestData& request) {
    Require(Strings::Length(request.newDescription) <= Rules::MostDescriptionLength, ReturnCode::OutOfRange);
    RequireDecent(call, request.newDescription);
    call.Caller->Profile->Description = OnOneLine(request.newDescription);
}

/// No two players share a name, but for the one that all begin with.
void ChangeNickName(Call& call, const ChangeNickNameRequestData& request) {
    const auto startName = Rules::MakeNewAccount("", DateTime::UtcNow())->NickName;
    RequireDecent(call, request.newName);
    Require(request.newName == startName || !call.Store.IsNameTaken(request.newName, call.Caller->Id()),
            ReturnCode::AlreadyExisted);
    call.Caller->Keep(Rules::ChangeNickName(call.Caller->Player, request));
}

void AddPlayTime(Account& account, const UpdateProfileTotalInGameTimeRequest& request) {
    constexpr int MostSeconds = 366 * 24 * 3600;
    Require(request.Seconds >= 0 && request.Seconds <= MostSeconds, ReturnCode::InvalidArguments);
    account.Player->TotalInGameSeconds += request.Seconds;
}

void UnlockAvatarsOfOwnedCars(Account& account) {
    Rules::UnlockAvatarsOfCars(*account.Player);
}

/// A player may always have back what a new account owns. The rest is for developers.
Shared<Bytes> UnlockListEmotes(Call& call, const List<int>& ids) {
    const auto defaults = ConfigData::GetNewAccountData()->OwnedEmoteIDs;
    Require(call.Options.IsForDevelopers || ids.All([&](int id) { return defaults.Contains(id); }),
            ReturnCode::NotAllowed);
    auto& owned = call.Caller->Player->OwnedEmoteIDs;
    owned.AddRange(ids.Where([&](int id) { return !owned.Contains(id); }));
    return Wire(owned);
}

/// An id below 1 is an empty slot.
Shared<Bytes> EquipEmotes(Account& account, const List<int>& emoteIds) {
    auto& player = *account.Player;
    Require(emoteIds.Count() <= MaxEmoteSlots, ReturnCode::OutOfRange);
    Require(emoteIds.All([&](int id) { return id < 1 || player.OwnedEmoteIDs.Contains(id); }), ReturnCode::LockedItem);
    player.EquipedEmoteIDs = emoteIds.Copy();
    return Wire(player.EquipedEmoteIDs);
}

Shared<Bytes> EquipEmote(Call& call) {
    const auto emoteId = ParseNumber<int>(call.Query("emoteID"));
    const int slot = ParseNumber<int>(call.Query("slotIndex")).value_or(-1);
    Require(emoteId && slot >= 0 && slot < MaxEmoteSlots, ReturnCode::InvalidArguments);

    auto slots = call.Caller->Player->EquipedEmoteIDs.Copy();
    while (!slots.HasIndex(slot)) slots.Add(0);
    slots[slot] = *emoteId;
    return EquipEmotes(*call.Caller, slots);
}

UserEmotesData GetUserEmoteData(Call& call) {
    const auto player = Found(call.Store.Load(call.Query("userID")))->Player;
    return {player->EquipedEmoteIDs, player->OwnedEmoteIDs};
}

void CountWatchedAd(Account& account, const LogAdRequestData& request) {
    constexpr int interstitial = 1;
    ++(request.adType == interstitial ? account.Profile->adInterCount : account.Profile->adRewardCount);
}

}  // namespace

Routes ProfileRoutes() {
    return {
        On(ApiList::GetProfile, GetProfile),
        On(ApiList::ChangeProfileDescription, ChangeProfileDescription),
        On(ApiList::ChangeNickName, ChangeNickName),
        On(ApiList::UpdateTotalInGameSeconds, AddPlayTime),
        On(ApiList::BuyNewDecorateItem, Rules::BuyNewDecorateItem),
        On(ApiList::UnlockAvatarBasedOnCar, UnlockAvatarsOfOwnedCars),
        On(ApiList::UnlockEmote, Rules::UnlockEmote),
        On(ApiList::UnlockListEmotes, UnlockListEmotes),
        On(ApiList::EquipEmote, EquipEmote),
        On(ApiList::EquipListEmotes, EquipEmotes),
        On(ApiList::GetUserEmoteData, GetUserEmoteData),
        On(ApiList::LogAdC, CountWatchedAd),
    };
}

}  // namespace standin
