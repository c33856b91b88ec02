#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// The check-point mode has one gate. This moves it on to its next place whenever the player has driven through.
class TimeBonusGatesManager : public Component {
public:
    DESCRIBED(TimeBonusGatesManager);

private:
    void WhenCreated() override;

    void RemoveNullVariablesFromGatePositions();
    void OnPlayerPassesTimeGate() { StartRoutine(TransitionGate()); }
    Routine TransitionGate();
    void PlaceGate();

    Weak<SceneObject> currentTimeGateObject;
    std::vector<Weak<Transform>> listGatePositions;  ///< Visited in order, round and round.

    Weak<Collider> gateCollider;
    int currentGateIndex = 0;
};

}  // namespace race
