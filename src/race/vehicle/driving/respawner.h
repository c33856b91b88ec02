#pragma once

#include "common/loops/discrete_updater.h"
#include "common/variables/float_reference.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

/// Puts a racing car back on the track once it has been off the ground, stuck or facing backwards for long enough.
class Respawner : public Attachment, public INode {
public:
    DESCRIBED(Respawner);

    /// At the first respawn point that serves the car's stretch, or else on the centre line.
    void Respawn();
    void Process(float dt) override;

    float Timer = 0;

private:
    void WhenEnabled() override;
    void WhenDisabled() override { DiscreteUpdater::RemoveEven(this); }
    bool IsInTrouble() const;

    VariableReference<float> _countDownDuration;  ///< Only every second frame counts, so it takes twice as long.
};

}  // namespace race
