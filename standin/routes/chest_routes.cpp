// Opening chests.

#include "data/config/chest_queries.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/rules/chests/chest_opening.h"
#include "data/rules/chests/drawn_rewards.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int MaxChestsAtOnce = 100;

Shared<ChestItem> ChestDesign(const String& chestId) {
    return Found(
        ConfigData::GetChestConfig()->ChestItems.Find([&](const auto& each) { return each->ChestId == chestId; }));
}

bool TakeWonChests(Account& account, const String& chestId, int amount) {
    if (account.WonChests.GetOrDefault(chestId) < amount) return false;
    account.WonChests[chestId] -= amount;
    return true;
}

/// Gives the price in gold. A chest without one must have been won, unless the shop gives it away once in a while. Won
/// chests that have a price come by `OpenMultipleChests`.
int PayForChests(Account& account, const ChestItem& chest, const OpenChestRequestData& request, DateTime now) {
    if (chest.Price == 0 && !ConfigData::IsFreeChestInShop(chest.ChestId)) {
        if (TakeWonChests(account, chest.ChestId, request.ChestAmount)) return 0;
        Require(request.ChestAmount == 1 && account.TakeChestAhead(chest.ChestId), ReturnCode::LimitReceivedPerDay);
    }

    RequireOk(Rules::CheckChestOpening(*account.Player, request, now));
    const int price = chest.Price * request.ChestAmount;
    account.Pay({.Gold = price});
    return price;
}

/// The device may only draw free chests.
List<Shared<ChestReward>> AcceptDraw(const Account& account, const OpenChestRequestData& request) {
    Require(ConfigData::IsFreeChest(request.ChestId), ReturnCode::NotAllowed);
    const auto rewards = Rules::AcceptChestRewards(*account.Player, request);
    Require(!rewards.IsNull(), ReturnCode::InvalidArguments);
    return rewards;
}

Shared<Bytes> OpenChest(Account& account, const OpenChestRequestData& request) {
    auto& player = *account.Player;
    const auto chest = ChestDesign(request.ChestId);
    const bool isClaim = ConfigData::IsFreeChestInShop(chest->ChestId);
    // Those of the showroom have no price in gold.
    Require(!ConfigData::IsShowroomChest(chest->ChestId), ReturnCode::NotAllowed);
    Require(request.ChestAmount > 0, ReturnCode::InvalidArguments);
    Require(request.ChestAmount <= (isClaim ? 1 : MaxChestsAtOnce), ReturnCode::AmountOutOfBounds);

    // A replayed claim counts for the day on which it was made, if it can have been, so that each day offline has its
    // own.
    const auto now = DateTime::UtcNow();
    const auto earliest = Rules::EarliestClaimTime(player, chest->ChestId, account.FirstPlayed(), now);
    const auto openedAt = isClaim && request.IsOffline ? std::clamp(request.OpenedAt, earliest, now) : now;
    const bool isForAd = isClaim && Rules::FreeClaimsAt(player, *chest, openedAt).RemainingClaimCount == 0;
    const int price = PayForChests(account, *chest, request, openedAt);
    const auto rewards =
        request.IsOffline ? AcceptDraw(account, request) : Rules::DrawOpenedChest(player, request, account.Id());
    const auto opened = Rules::RecordChestOpening(player, request, rewards, openedAt);
    opened->OpenChestFinalPrice = price;
    account.GrantContents(rewards);
    account.CountForQuests(QuestKeyType::OpenChest, request.ChestAmount);
    if (isClaim) account.CountForQuests(QuestKeyType::OpenChestFreeShop);
    if (isForAd) account.CountForQuests(QuestKeyType::WatchAdsReward);
    return Wire(opened);
}

/// These came as rewards, so they cost nothing and count towards no guarantee.
OpenChestResponseData OpenWonChests(Account& account, const OpenMultipleChestRequestData& request) {
    auto rewards = List<Shared<ChestReward>>::New();
    for (const auto& [chestId, amount] : request.ChestDatas) {
        Require(amount > 0 && TakeWonChests(account, chestId, amount), ReturnCode::CannotGetReward);
        rewards.AddRange(
            Rules::GenerateChestRewards(*account.Player, {.ChestAmount = amount, .ChestId = chestId}, account.Id()));
        account.CountForQuests(QuestKeyType::OpenChest, amount);
    }
    account.GrantContents(rewards);
    return {rewards};
}

Shared<Bytes> GetChests(Account& /*account*/) {
    const auto items = [](const List<String>& ids) { return ids.Select(ConfigData::GetChestItemById); };
    return Wire(New<GetChestResponseData>(
        {items(ConfigData::GetCarChestIds()), items(ConfigData::GetAccessoryChestIds()),
         items(ConfigData::GetFreeChestInShopIds()), items(ConfigData::GetChestFreeOtherIds())}));
}

}  // namespace

Routes ChestRoutes() {
    return {
        On(ApiList::OpenChest, OpenChest),
        On(ApiList::OpenMultipleChests, OpenWonChests),
        On(ApiList::GetChestDatas, GetChests),
    };
}

}  // namespace standin
