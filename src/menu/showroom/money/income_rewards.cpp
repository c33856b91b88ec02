/*
 * Turns the amounts of a claim into reward items and opens the reward popup with them.
 */
#include "menu/showroom/money/income_rewards.h"

#include "data/records/enums/economy_enums.h"
#include "engine/core/log.h"
#include "menu/shared/rewards/open.h"

namespace menu {

List<Shared<RewardItem>> RewardsOfIncome(const IncomeSlotData& income) {
    auto rewards = List<Shared<RewardItem>>::New();
    const auto add = [&](CurrencyId currency, std::int64_t amount) {
        // Drops zero and negative amounts: 1200 money with 0 gold gives a single reward.
        if (amount < 1) return;
        rewards.Add(New<RewardItem>({.RewardType = RewardType::Currency,
                                     .ItemId = static_cast<int>(currency),
                                     .Quantity = static_cast<int>(amount)}));
    };
    add(CurrencyId::ShowroomMoney, income.ShowRoomMoney);
    add(CurrencyId::Gold, income.Gold);
    return rewards;
}

void TakeIncome(const IncomeSlotData& income, std::string_view claim) {
    const auto rewards = RewardsOfIncome(income);
    // A claim that brought nothing is logged as an error in the income config, and no popup opens.
    if (rewards.IsEmpty()) return Log::Error("Config đang tính toán sai , nên lợi tức cuối h chỉ nhận về được bằng 0");
    PopupReward::Show(rewards, claim, "ClaimShowRoom", false);
}

}  // namespace menu
