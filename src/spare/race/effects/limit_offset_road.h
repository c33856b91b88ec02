#pragma once

#include "race/vehicle/base_car_controller.h"

namespace race {

/// Keeps a slowly moving object within the track's boundary, and on the ground.
class LimitOffsetRoad : public Component {
public:
    DESCRIBED(LimitOffsetRoad);

    void UpdatePos();
    void LimitRoad();
    virtual void FollowTheRoad();

    LayerMask Mask;  ///< Of the ground.
    // Where it was before it was last limited.
    float Offset = 0;
    float Height = 0;

private:
    void WhenStarted() override;
    void LateInFrame() override { UpdatePos(); }

    float _distanceOnPath = 0;
    Vector3 _previusPosition;
};

}  // namespace race
