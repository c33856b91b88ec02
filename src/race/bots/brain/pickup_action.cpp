/*
 * Picks a pickup in front of the car and steers to its offset. `CalculateScore` holds on to a
 * target while it is active and within reach, and otherwise searches the spatial grid for another.
 * `Tick` uses the target unchecked, so it must run only after a score above 0.
 */
#include "race/bots/brain/pickup_action.h"

#include "race/bots/brain/utility_car_ai.h"
#include "race/items/pickups/game_item.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

float PickupAction::CalculateScore() {
    constexpr float SidewaysAllowance = 15;
    constexpr float HeldScore = 2;
    if (Car().CurrentState != RacerState::Race) return 0;

    const float reach = _brain->ItemSearchDistanceRange.y + SidewaysAllowance;
    if (_targetItem && _targetItem->Active()) {
        if (GetPoint(*_targetItem) <= reach) return HeldScore;
        // The bid is 0 for this pass, and the next one searches afresh. This is also how a pickup
        // that the car has driven past gets dropped.
        _targetItem = nullptr;
        return 0;
    }
    _targetItem = FindClosest();
    return _targetItem && GetPoint(*_targetItem) < reach ? Priority() : 0;
}

void PickupAction::Tick() {
    constexpr float GlideRate = 2;
    GlideTo(_targetItem->Coordinate.Offset, GlideRate);
    _brain->Race();
}

float PickupAction::GetPoint(const GameItem& item) const {
    const auto& car = Car();
    float ahead = item.Coordinate.Distance - car.DistanceOnPath();
    // Wraps over the finish line: on a 1000 m lap, a car at 990 is 20 m from an item at 10. If
    // their offsets differ by 4, the result is 24.
    if (ahead < 0) ahead += car.Path()->Length();
    return ahead + std::abs(item.Coordinate.Offset - car.Offset());
}

Weak<GameItem> PickupAction::FindClosest() const {
    const auto manager = SpatialManager::Instance();
    if (!manager) return nullptr;

    // The grid has room for one measure, and every bot has its own.
    Weak<GameItem> closest;
    for (const auto& item : manager->GameItemSpatial->GetInRange(Car().GetTransform()->Position())) {
        // Items behind the car come out nearly a lap away, so one ahead is preferred to them.
        if (item->Active() && (!closest || GetPoint(*item) < GetPoint(*closest))) closest = item;
    }
    return closest;
}

float PickupAction::Priority() const {
    using namespace UtilityAICarSharedAttributes;
    if (_brain->AggroPoint < 0) return MID_PRIORITY;
    return _brain->FocusPoint < 0 ? HIGH_PRIORITY : LOW_PRIORITY;
}

}  // namespace race
