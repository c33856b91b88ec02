#include "menu/shared/rewards/merge_reward.h"

namespace menu {

List<Shared<RewardItem>> MergeReward(const List<Shared<RewardItem>>& rewards) {
    auto merged = List<Shared<RewardItem>>::New();
    for (const auto& reward : rewards) {
        const auto same = merged.Find([&](const auto& other) {
            return other->RewardType == reward->RewardType && other->ItemId == reward->ItemId;
        });
        if (same) {
            same->Quantity += reward->Quantity;
        } else {
            merged.Add(New<RewardItem>(*reward));
        }
    }
    return merged;
}

}  // namespace menu
