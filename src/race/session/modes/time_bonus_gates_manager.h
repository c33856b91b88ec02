#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// The check-point mode has one gate. This moves it on to its next place whenever the player has passed it: through its
/// sensor, or over it with a blink.
class TimeBonusGatesManager : public Component {
public:
    DESCRIBED(TimeBonusGatesManager);

private:
    void WhenCreated() override;
    void EachFrame() override;

    void RemoveNullVariablesFromGatePositions();
    void OnPlayerPassesTimeGate();
    Routine TransitionGate();
    void PlaceGate();
    /// Of the gate's present place, along the lap.
    float GateDistance() const;

    Weak<SceneObject> currentTimeGateObject;
    std::vector<Weak<Transform>> listGatePositions;  ///< Visited in order, round and round.

    Weak<Collider> gateCollider;
    int currentGateIndex = 0;
    std::optional<float>
        _passedAt;  ///< The distance that brings the player's car to the gate; absent before the start.
};

}  // namespace race
