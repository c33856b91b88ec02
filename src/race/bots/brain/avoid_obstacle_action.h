#pragma once

#include "race/bots/brain/utility_action.h"

namespace race {

/// Marks the lanes that an obstacle or a slower car blocks. While the bot's own is one, it makes for the nearest free
/// one.
class AvoidObstacleAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    static int OffsetToOffsetId(float offset);
    /// A little further out than the lane's own offset, towards the edges.
    static float OffsetIdToOffset(int id);

    std::string_view ActionName() const override { return "AVOID OBSTACLE"; }
    /// Rewrites the brain's `LaneInfos` and `ValidOffset`.
    float CalculateScore() override;
    void Tick() override;
    /// The car's own offset when no lane in reach is free.
    float NearestValidOffset() const;

private:
    void UpdateLaneInfos();
    void UpdateObstacleInfos(float distanceOnPath);
    void UpdateCompetitorInfos(float distanceOnPath);
    void UpdateOffsetStates();
    float Priority() const;
};

}  // namespace race
