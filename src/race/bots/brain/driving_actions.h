#pragma once

#include <vector>

#include "race/bots/brain/utility_action.h"

namespace race {

class IRevEffect;

/// What a bot does when nothing else bids: it holds its lane, and drifts in from the edge of the road.
class RaceAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    std::string_view ActionName() const override { return "FORWARD"; }
    float CalculateScore() override;
    void Enter() override;
    void Tick() override;
};

/// Waits on the grid.
class RevAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    std::string_view ActionName() const override { return "REV"; }
    float CalculateScore() override;
    void Enter() override;
    void Tick() override;
    void Exit() override { _effectStatus = false; }
    /// Starts or stops the wheels' smoke.
    void SwitchEffectStatus();

private:
    void RestartTimer();

    std::vector<Weak<IRevEffect>> _wheelEffects;
    float _timer = 0;
    bool _effectStatus = false;
};

/// Swerves from lane to lane, in `CHAOS` and `ORDER`.
class RecklessDrivingAction : public UtilityDependant {
public:
    using UtilityDependant::UtilityDependant;

    std::string_view ActionName() const override { return "RECKLESS DRIVE"; }
    float CalculateScore() override { return _warmUp.IsOver() ? PriorityDecider() : 0; }
    void Enter() override { SetupNewRecklessDrivingTurn(); }
    void Tick() override;

private:
    float PriorityDecider() const;
    void SetupNewRecklessDrivingTurn();
    float NewLaneOffsetForRecklessDriving() const;

    WarmUp _warmUp;
    float currentChangeLaneSpeed = 0;
    float currentRecklessLaneOffset = 0;
    float currentLaneChangeInterval = 0;
    float _recklessDrivingTimer = 0;
};

}  // namespace race
