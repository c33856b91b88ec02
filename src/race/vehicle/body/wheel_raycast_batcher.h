#pragma once

#include "common/components/singleton.h"
#include "race/loop/game_core.h"

namespace race {

class RaycastSpring;

/// Casts the ground rays of all wheels together, at the start of each step.
class WheelRaycastBatcher : public MonoSingleton<WheelRaycastBatcher>, public ICore {
public:
    DESCRIBED(WheelRaycastBatcher);

    static void AddRaycastSpring(Weak<RaycastSpring> spring);
    /// The length of every ray: the last spring to set it decides.
    static void SetMaxDistance(float distance);

    /// Joins the loop anew, so that it is ticked ahead of the cars that are there by now. The end of loading calls it.
    void Init();
    void TickUpdate(float dt) override;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
};

}  // namespace race
