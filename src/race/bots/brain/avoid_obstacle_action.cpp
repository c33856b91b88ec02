/*
 * Works out which lanes ahead are blocked, and bids for control when the car's own lane is one of
 * them. Each scoring clears the brain's `LaneInfos`, lets obstacles and then competitors enter
 * their nearest distance per lane, and turns the result into `ValidOffset`. `Tick` steers by that
 * array without rebuilding it, so it depends on `CalculateScore` having run before it.
 */
#include "race/bots/brain/avoid_obstacle_action.h"

#include "common/math/math_kit.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/bots/lanes/ai_center.h"
#include "race/bots/lanes/lane_object.h"
#include "race/track/race_path_extension.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

namespace {

constexpr int LastLane = UtilityCarAI::LaneCount - 1;
constexpr float HalfWidth = UtilityCarAI::LaneMaxOffset;

// Tests each lane's own offset instead of computing indices from the edges, so `left` and `right`
// may lie off the road. A range that covers no lane offset visits nothing.
template <class Visit>
void ForLanesBetween(UtilityCarAI& brain, float left, float right, Visit visit) {
    for (int lane = 0; lane <= LastLane; ++lane) {
        if (MathKit::IsInRange(UtilityCarAI::LaneOffsets[lane], left, right)) visit(brain.LaneInfos[lane]);
    }
}

}  // namespace

// Clamps as well as rounds, so a car beyond the edge gets an end lane and the result can index the
// lane arrays.
int AvoidObstacleAction::OffsetToOffsetId(float offset) {
    return Math::RoundToInt(MathKit::RemapClamp(offset, -HalfWidth, HalfWidth, 0, LastLane));
}

// Does not clamp: an `id` outside 0..`LastLane` gives an offset off the road.
float AvoidObstacleAction::OffsetIdToOffset(int id) {
    return MathKit::Remap(static_cast<float>(id), 0, LastLane, -HalfWidth, HalfWidth);
}

float AvoidObstacleAction::CalculateScore() {
    UpdateLaneInfos();
    return _brain->ValidOffset[OffsetToOffsetId(Car().Offset())] ? 0 : Priority();
}

void AvoidObstacleAction::Tick() {
    constexpr float GlideRate = 5;
    GlideTo(NearestValidOffset(), GlideRate);
    _brain->Race();
}

float AvoidObstacleAction::NearestValidOffset() const {
    constexpr int Reach = 24;
    const int own = OffsetToOffsetId(Car().Offset());
    // Searches outwards from the car's own lane. From lane 6 it tries 6, 5, 7, 4, 8 and so on, so
    // of two equally near lanes the one with the lower index wins.
    for (int step = 0; step <= Reach; ++step) {
        for (const int lane : {own - step, own + step}) {
            if (lane >= 0 && lane <= LastLane && _brain->ValidOffset[lane]) return OffsetIdToOffset(lane);
        }
    }
    return Car().Offset();
}

void AvoidObstacleAction::UpdateLaneInfos() {
    // Entries from the last pass must go, because the updates below replace a distance only with a
    // smaller one. An untouched lane counts as free if its fresh distances lie beyond the search
    // range.
    _brain->LaneInfos.fill({});
    UpdateObstacleInfos(Car().DistanceOnPath());
    UpdateCompetitorInfos(Car().DistanceOnPath());
    UpdateOffsetStates();
}

void AvoidObstacleAction::UpdateObstacleInfos(float distanceOnPath) {
    constexpr float Margin = 1;
    const auto& path = *AICenter::Current().Path;
    for (const auto& obstacle : AICenter::Current().ObstacleInfos.Items()) {
        const auto& bounds = obstacle->Bounds;
        float ahead = RacePathExtension::Distance(path, distanceOnPath, bounds.MinDistance());
        if (ahead > _brain->AvoidSearchDistanceRange) continue;
        if (RacePathExtension::CheckDistanceInBound(path, distanceOnPath, bounds)) ahead = 0;

        // The margin keeps the car's side clear as well as its centre: an obstacle from -2 to 1
        // blocks the lanes from -3 to 2.
        ForLanesBetween(*_brain, bounds.MinOffset() - Margin, bounds.MaxOffset() + Margin, [&](auto& lane) {
            if (ahead >= lane.ObstacleDistance) return;
            lane.ObstacleDistance = ahead;
            lane.Obstacle = obstacle;
        });
    }
}

void AvoidObstacleAction::UpdateCompetitorInfos(float distanceOnPath) {
    constexpr float Margin = 2.5f;
    for (const auto& other : _brain->OtherVehicles.Items()) {
        // A faster car draws away and cannot be run into. One at equal speed still counts.
        if (!other || !other->IsActiveAndEnabled() || other->ForwardSpeed() > Car().ForwardSpeed()) continue;
        const float ahead =
            RacePathExtension::Distance(*AICenter::Current().Path, distanceOnPath, other->DistanceOnPath());
        if (ahead > _brain->AvoidSearchDistanceRange) continue;

        // A car at offset 3 blocks the lanes from 0.5 to 5.5.
        ForLanesBetween(*_brain, other->Offset() - Margin, other->Offset() + Margin, [&](auto& lane) {
            if (ahead >= lane.CompetitorDistance) return;
            lane.CompetitorDistance = ahead;
            lane.Competitor = other;
        });
    }
}

void AvoidObstacleAction::UpdateOffsetStates() {
    auto& brain = *_brain;
    for (int lane = 0; lane <= LastLane; ++lane) {
        const auto& info = brain.LaneInfos[lane];
        // Something exactly at the search range blocks the lane, which matches the updates above:
        // they skip only what lies beyond it.
        brain.ValidOffset[lane] =
            std::min(info.ObstacleDistance, info.CompetitorDistance) > brain.AvoidSearchDistanceRange;
    }
}

// Weighs against `PickupAction::Priority`: avoiding outbids a newly found pickup, except when
// `AggroPoint` is not negative and `FocusPoint` is. Then the pickup wins.
float AvoidObstacleAction::Priority() const {
    using namespace UtilityAICarSharedAttributes;
    if (_brain->IsCOBBehaviour()) return UTMOST_URGENT_PRIORITY;
    if (_brain->AggroPoint < 0) return HIGH_PRIORITY;
    return _brain->FocusPoint < 0 ? LOW_PRIORITY : MID_PRIORITY;
}

}  // namespace race
