#pragma once

#include "data/layer.h"
#include "data/records/values/reward_item.h"
#include "data/records/values/vectors.h"
#include "engine/math/vector.h"

// The members of the common helpers that take records. They stay in those namespaces, so that each name has one
// meaning.

namespace common::Helper {

/// New lines, one for each kind and item, with the quantities added up. An input line's `Quantity` or `QuantityMax` of
/// 0 first becomes its `QuantityMin`.
List<Shared<data::RewardItem>> MergeRewardItems(const List<Shared<data::RewardItem>>& rewardItems);

}  // namespace common::Helper

namespace common::TorvicExtensions {

/// Null for an empty list.
List<Vector2> ToListVector2(const List<data::Vector2D>& vectors);
inline List<Vector2> ToArrayVector2(const List<data::Vector2D>& vectors) {
    return ToListVector2(vectors);
}

}  // namespace common::TorvicExtensions

namespace common::MethodExtensions {

inline data::Vector3D ToVector3D(Vector3 vector) {
    return {vector.x, vector.y, vector.z};
}
inline Vector3 ToVector3(data::Vector3D vector) {
    return {vector.x, vector.y, vector.z};
}

}  // namespace common::MethodExtensions
