// Opening chests.

#include "data/config/chest_queries.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/rules/chests/chest_opening.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int MaxChestsAtOnce = 100;

/// The device may only draw free chests. Its draw is taken on trust, but money comes from the design.
void RequirePossibleDraw(const ChestItem& chest, const OpenChestRequestData& request) {
    Require(ConfigData::IsFreeChest(chest.ChestId), ReturnCode::NotAllowed);
    const auto& fixed = chest.DefaultRewardItems;
    Require(request.ChestRewards.Count() <= std::max(request.ChestAmount, fixed.Count()), ReturnCode::InvalidArguments);
    for (int index = 0; index < request.ChestRewards.Count(); ++index) {
        request.ChestRewards[index]->RewardItem = fixed.HasIndex(index) ? fixed[index]->RewardItem : nullptr;
    }
}

Shared<ChestItem> ChestDesign(const String& chestId) {
    return Found(
        ConfigData::GetChestConfig()->ChestItems.Find([&](const auto& each) { return each->ChestId == chestId; }));
}

Shared<Bytes> OpenChest(Account& account, const OpenChestRequestData& request) {
    auto& player = *account.Player;
    const auto now = DateTime::UtcNow();
    const auto chest = ChestDesign(request.ChestId);
    const bool needsClaim = ConfigData::IsFreeChestInShop(chest->ChestId);
    // Those of the showroom have no price in gold.
    Require(!ConfigData::IsShowroomChest(chest->ChestId), ReturnCode::NotAllowed);
    Require(request.ChestAmount <= (needsClaim ? 1 : MaxChestsAtOnce), ReturnCode::AmountOutOfBounds);
    RequireOk(Rules::CheckChestOpening(player, request, now));
    if (request.IsOffline) RequirePossibleDraw(*chest, request);

    const auto rewards =
        request.IsOffline ? request.ChestRewards : Rules::GenerateChestRewards(player, request, account.Id());
    const auto opened = Rules::RecordChestOpening(player, request, rewards, now);
    player.OpenChestAttemptsForSpecialRewardById.Set(chest->ChestId, opened->OpenChestAttemptsForSpecialRewardById);
    opened->OpenChestFinalPrice = chest->Price * request.ChestAmount;
    account.Pay({.Gold = opened->OpenChestFinalPrice});
    account.GrantContents(rewards);
    account.CountForQuests(QuestKeyType::OpenChest, request.ChestAmount);
    if (needsClaim) account.CountForQuests(QuestKeyType::OpenChestFreeShop);
    return Wire(opened);
}

/// These came as rewards, so they cost nothing and count towards no guarantee.
OpenChestResponseData OpenWonChests(Account& account, const OpenMultipleChestRequestData& request) {
    auto rewards = List<Shared<ChestReward>>::New();
    for (const auto& [chestId, amount] : request.ChestDatas) {
        Require(amount > 0 && amount <= account.WonChests.GetOrDefault(chestId), ReturnCode::CannotGetReward);
        account.WonChests[chestId] -= amount;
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
