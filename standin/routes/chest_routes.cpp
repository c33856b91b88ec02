// Opening chests.

#include "data/config/chest_queries.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/rules/chest_opening.h"
#include "data/rules/rewards.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

constexpr int MaxChestsAtOnce = 100;

/// The device may only draw free chests, and only what their tables could give.
void RequirePossibleDraw(const ChestItem& chest, const OpenChestRequestData& request) {
    Require(ConfigData::IsFreeChest(chest.ChestId), ReturnCode::NotAllowed);
    const auto& fixed = chest.DefaultRewardItems;
    Require(request.ChestRewards.Count() <= std::max(request.ChestAmount, fixed.Count()), ReturnCode::InvalidArguments);
    for (int index = 0; index < request.ChestRewards.Count(); ++index) {
        request.ChestRewards[index]->RewardItem = fixed.HasIndex(index) ? fixed[index]->RewardItem : nullptr;
    }
}

void GrantChestReward(const Account& account, const ChestReward& reward) {
    for (const auto& accessory : reward.AccessoryDatas) account.AddAccessory(*accessory);
    if (reward.CarBlueprint) Rules::AddBlueprint(*account.Player, *reward.CarBlueprint);
    if (reward.CarData) account.AddCar(*reward.CarData);
    if (reward.RewardItem) account.Grant({reward.RewardItem});
}

Shared<OpenChestResponseData> OpenChests(Account& account, const OpenChestRequestData& request) {
    auto& player = *account.Player;
    const auto now = DateTime::UtcNow();
    const auto chest = Found(ConfigData::GetChestConfig()->ChestItems.Find(
        [&](const auto& each) { return each->ChestId == request.ChestId; }));
    // One free claim opens one chest.
    Require(request.ChestAmount <= (ConfigData::IsFreeChestInShop(chest->ChestId) ? 1 : MaxChestsAtOnce),
            ReturnCode::AmountOutOfBounds);
    RequireOk(Rules::CheckChestOpening(player, request, now));
    if (request.IsOffline) RequirePossibleDraw(*chest, request);

    const auto rewards =
        request.IsOffline ? request.ChestRewards : Rules::GenerateChestRewards(player, request, account.Id());
    const auto opened = Rules::RecordChestOpening(player, request, rewards, now);
    opened->OpenChestFinalPrice = chest->Price * request.ChestAmount;
    account.Pay({.Gold = opened->OpenChestFinalPrice});
    for (const auto& reward : rewards) GrantChestReward(account, *reward);
    account.CountForQuests(QuestKeyType::OpenChest, request.ChestAmount);
    return opened;
}

Shared<Bytes> OpenChest(Account& account, const OpenChestRequestData& request) {
    return Wire(OpenChests(account, request));
}

OpenChestResponseData OpenRewardChests(Account& account, const OpenMultipleChestRequestData& request) {
    OpenChestResponseData all{.ChestReward = List<Shared<ChestReward>>::New()};
    for (const auto& [chestId, amount] : request.ChestDatas) {
        const auto opened = OpenChests(account, {.ChestAmount = amount, .ChestId = chestId});
        all.ChestReward.AddRange(opened->ChestReward);
    }
    return all;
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
        On(ApiList::OpenMultipleChests, OpenRewardChests),
        On(ApiList::GetChestDatas, GetChests),
    };
}

}  // namespace standin
