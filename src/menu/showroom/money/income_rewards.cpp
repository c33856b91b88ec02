#include "menu/showroom/money/income_rewards.h"

#include "data/records/enums/economy_enums.h"

namespace menu {

List<Shared<RewardItem>> RewardsOfIncome(const IncomeSlotData& income) {
    auto rewards = List<Shared<RewardItem>>::New();
    const auto add = [&](CurrencyId currency, std::int64_t amount) {
        if (amount < 1) return;
        rewards.Add(New<RewardItem>({.RewardType = RewardType::Currency,
                                     .ItemId = static_cast<int>(currency),
                                     .Quantity = static_cast<int>(amount)}));
    };
    add(CurrencyId::ShowroomMoney, income.ShowRoomMoney);
    add(CurrencyId::Gold, income.Gold);
    return rewards;
}

}  // namespace menu
