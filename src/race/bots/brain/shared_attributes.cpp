/*
 * Sorts cars by progress, turns the player's percentage into a phase of the race, and removes the
 * members of a group that have drifted apart. The sort and the group check work on weak references
 * and allow for cars that are gone, while PathGap needs both cars to exist.
 */
#include "race/bots/brain/shared_attributes.h"

#include <algorithm>

#include "common/math/numbers.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE_ENUM(RaceBehaviourState, CHAOS, ORDER, BREAKTHROUGH, NONE);
DESCRIBE(BotBehaviourStates, FIELD(CurrentBehaviourState), FIELD(ChaosState), FIELD(OrderState),
         FIELD(BreakthroughState));

namespace UtilityAICarSharedAttributes {

// An insertion sort: each car rotates up to just behind the last one that is at least as far
// along. With distances 50, 30 and 40, the 40 moves before the 30. Equal cars keep their order,
// and cars that are gone count as minus infinity, so they end up last.
void ReloadCompetitorsRanking(CarList& cars) {
    const auto progress = [](const Weak<BaseCarController>& car) {
        return car ? car->CurrentDistance() : -Math::Infinity;
    };
    auto& items = cars.Edit();
    for (auto next = items.begin(); next != items.end(); ++next) {
        std::rotate(std::ranges::upper_bound(items.begin(), next, progress(*next), std::greater(), progress), next,
                    next + 1);
    }
}

float PathGap(const BaseCarController& a, const BaseCarController& b) {
    return std::abs(a.DistanceOnPath() - b.DistanceOnPath());
}

float RandomIn(Vector2 range) {
    return Random::Range(range.x, range.y);
}

}  // namespace UtilityAICarSharedAttributes

void BotBehaviourStates::UpdateState(int pathPercents) {
    const auto isIn = [&](Vector2 band) { return TorvicExtensions::IsInRange(static_cast<float>(pathPercents), band); };
    if (isIn(ChaosState)) return UpdateState(RaceBehaviourState::CHAOS);
    if (isIn(OrderState)) return UpdateState(RaceBehaviourState::ORDER);
    if (isIn(BreakthroughState)) UpdateState(RaceBehaviourState::BREAKTHROUGH);
}

bool BotBehaviourStates::CheckUpdateState(int pathPercents) {
    const auto before = CurrentBehaviourState;
    UpdateState(pathPercents);
    return CurrentBehaviourState != before;
}

CarList AIGroup::ValidateMembers() {
    CarList removed;
    for (const auto& member : Members.Items()) {
        const auto isFar = [&](const Weak<BaseCarController>& other) {
            return other && UtilityAICarSharedAttributes::PathGap(*member, *other) > DistanceBetweenMember;
        };
        if (!member || Members.Any(isFar)) removed.Add(member);
    }
    // Removal waits until all pairs are compared, or the second car of a far pair would no longer
    // find the first. With a limit of 35 and members at 0, 30 and 60, the outer two go and the
    // middle one stays.
    for (const auto& member : removed) Members.Remove(member);
    return removed;
}

}  // namespace race
