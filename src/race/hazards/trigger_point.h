#pragma once

#include "engine/core/event.h"
#include "race/basics/interaction.h"
#include "race/hazards/lap_watch.h"

namespace race {

/// A trigger box ahead of a hazard, which tells it when to appear, to act and to go; each once in a race. It leaves its
/// parent when it is created, so it stays put whatever the hazard does.
class TriggerPoint : public Component, public IInteractable {
public:
    DESCRIBED(TriggerPoint);

    void Interact(Weak<BaseCarController> vehicle) override;
    /// For the hazard, when it is created.
    void Serve(Weak<Transform> hazard, int firstLap, int lastLap);

    int LapActive = 0;
    int LapHideBot = 0;
    Weak<Transform> Parent;  ///< The hazard.

    /// The first car has begun `LapActive`.
    Event<> OnDisplayObstacle;
    /// A car of that lap or a later one has entered: true, the centre line as the car sees it, and the car.
    Event<bool, Vector3, Weak<Transform>> OnInteract;
    /// The last car has passed the hazard on `LapHideBot`.
    Event<> OnHideObstacle;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override { _laps->Stop(); }
    void SetLapActive(int lap);

    Weak<Collider> _collider;
    Shared<LapWatch> _laps = New<LapWatch>();
    bool _isInteracted = false;
    bool _isStart = false;
};

}  // namespace race
