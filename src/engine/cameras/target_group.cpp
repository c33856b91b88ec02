/*
 * Places a group at the weighted mean of its members and measures the ball that holds them. This
 * takes two passes, since the distances can only be measured once the middle is known.
 */
#include "engine/cameras/target_group.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(TargetGroupMember, FIELD(Target), FIELD(Weight), FIELD(Radius));
DESCRIBE(TargetGroup, FIELD(Targets));

namespace {

// Both passes must use this same test, or the radius would count members that the middle ignores.
bool CountsInGroup(const TargetGroupMember& member) {
    return member.Weight > 0 && member.Target && member.Target->GetObject()->IsActiveInHierarchy();
}

}  // namespace

void TargetGroup::Refresh() {
    Vector3 sum;
    float totalWeight = 0;
    float heaviest = 0;
    for (const auto& member : Targets) {
        if (!CountsInGroup(member)) continue;
        sum += member.Target->Position() * member.Weight;
        totalWeight += member.Weight;
        heaviest = std::max(heaviest, member.Weight);
    }
    _radius = 0;
    // When nothing counts, the object stays where it was with a radius of 0, and neither division
    // below is reached.
    if (totalWeight == 0) return;

    const Vector3 middle = sum / totalWeight;
    GetTransform()->SetPosition(middle);
    for (const auto& member : Targets) {
        if (!CountsInGroup(member)) continue;
        const float reach = Distance(middle, member.Target->Position()) + member.Radius;
        // With weights 2 and 1, a reach of 6 for the lighter member counts as 3.
        _radius = std::max(_radius, reach * member.Weight / heaviest);
    }
}

}  // namespace engine
