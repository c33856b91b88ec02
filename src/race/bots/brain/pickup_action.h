#pragma once

#include "race/bots/brain/utility_action.h"

namespace race {

class GameItem;

/// Steers through the nearest pickup ahead. It bids high for one that it has just found, and from then on only
/// enough to beat plain driving.
class PickupAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    std::string_view ActionName() const override { return "PICK ITEM"; }
    float CalculateScore() override;
    void Tick() override;
    void Exit() override { _targetItem = nullptr; }

private:
    /// Metres of driving, along and across the path. One that the car has passed is a lap away.
    float GetPoint(const GameItem& item) const;
    Weak<GameItem> FindClosest() const;
    float Priority() const;

    Weak<GameItem> _targetItem;
};

}  // namespace race
