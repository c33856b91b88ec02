#pragma once

#include <vector>

#include "engine/math/curve.h"
#include "race/bots/brain/utility_car_ai.h"

namespace race {

// What a bot does by the player's progress. A desired distance is in metres ahead of the player, over a progress of
// 0..1.

/// Publishes where a bot of the `Natural` method should be, for `BurnNitroAction`. It leaves the car's stats alone.
class SpeedAdjustor : public SubBehaviour {
public:
    DESCRIBED(SpeedAdjustor);

    void Tick() override;

    float Distance() const { return _distance; }
    float DesiredDistance() const { return _desiredDistance; }
    float Diff() const { return _distance - _desiredDistance; }
    /// `Diff` taken from `DiffRange` to `ScaleRange`.
    float Scale() const { return _scale; }

    Weak<UtilityCarAI> Brain;
    int LapCount = 0;  ///< 0 means the race's.
    Curve DesiredDistanceOverProgress;
    Vector2 DiffRange{-5, 5};
    Vector2 ScaleRange{-0.8f, 1.2f};

private:
    float _distance = 0;
    float _desiredDistance = 0;
    float _scale = 1;
};

struct BehaviourChange {
    DESCRIBED(BehaviourChange);

    enum class Type { Remove, Add };

    bool Executed = false;
    float Time = 0;  ///< The progress after which it applies.
    Weak<SubBehaviour> Behaviour;
    Type ChangeType = Type::Remove;
};
DESCRIBED_ENUM(BehaviourChange::Type);

/// Adds and removes other sub-behaviours of its brain as the race goes on.
class SubBehaviourChanger : public SubBehaviour {
public:
    DESCRIBED(SubBehaviourChanger);

    void Tick() override;

    Weak<UtilityCarAI> Brain;
    std::vector<BehaviourChange> Changes;
};

/// Ties a car's top speed and acceleration to the player's, so that it keeps to a desired distance over the race. The
/// car gets its own back in the end, and is never quicker than the bands of its presets allow.
class StatsManipulation : public Attachment {
public:
    DESCRIBED(StatsManipulation);

    void SetDesiredDistanceProgress(Curve curve);
    /// Gives a good start to a car that should lead, and a bad one to a car that should trail.
    void OnStartRace();
    void SetStats();

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void AdjustVehicleStats(BaseCarController& car, float diff, float maxSpeed, float maxAccel) const;

    Curve _desiredDistanceOverProgress;
    float _currentDesiredDistance = 0;
    float _ownMaxSpeed = 0;
    float _ownMaxAccel = 0;
    Weak<Attachment> _perfectRev;
    float _perfectRevThreshold = 20;
    Weak<Attachment> _overRev;
    float _overRevThreshold = -20;
    Vector2 _desiredRange{-10, 10};  ///< The error that is left alone.
    float _scaleOnOverDesiredDistance = 0.8f;
    float _scaleOnBelowDesiredDistance = 1.2f;
};

}  // namespace race
