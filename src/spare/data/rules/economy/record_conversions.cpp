#include "spare/data/rules/economy/record_conversions.h"

namespace common {

List<Shared<data::RewardItem>> Helper::MergeRewardItems(const List<Shared<data::RewardItem>>& rewardItems) {
    auto merged = List<Shared<data::RewardItem>>::New();
    for (const auto& item : rewardItems) {
        if (item->Quantity == 0) item->Quantity = item->QuantityMin;
        if (item->QuantityMax == 0) item->QuantityMax = item->QuantityMin;

        const auto line = merged.Find(
            [&](const auto& other) { return other->RewardType == item->RewardType && other->ItemId == item->ItemId; });
        if (!line) {
            merged.Add(item->Copy());
            continue;
        }
        line->QuantityMin += item->QuantityMin;
        line->QuantityMax += item->QuantityMax;
        line->Quantity += item->Quantity;
    }
    return merged;
}

List<Vector2> TorvicExtensions::ToListVector2(const List<data::Vector2D>& vectors) {
    if (vectors.IsEmpty()) return nullptr;
    return vectors.Select([](data::Vector2D vector) { return Vector2(vector.x, vector.y); });
}

}  // namespace common
