#pragma once

#include "race/items/weapons/rocket_target.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

class RocketBrain;

/// Launches one rocket from the car's launch point, over three frames. A second launch meanwhile is lost.
class RocketSpawnerExtend : public Attachment, public IPositiveAttachment, public IAttackAttachment {
public:
    DESCRIBED(RocketSpawnerExtend);

private:
    void WhenEnabled() override;
    void WhenDisabled() override { StopRoutines(); }
    RocketTarget FindRocketTargetInternal() const;
    Routine Launch();

    Weak<RocketBrain> _rocket;  ///< Unless the item's level has its own.
    float _maxDistance = 300;
    float _maxAngle = 45;
};

}  // namespace race
