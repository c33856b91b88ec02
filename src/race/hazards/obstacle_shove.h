#pragma once

#include "engine/math/rotation.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// How an obstacle shoves a car. The class that derives from it lists these fields as its own.
struct ObstacleShove {
    void Shove(Weak<Transform> obstacle, Weak<BaseCarController> vehicle) const;

    bool _overrideDirection = false;  ///< Otherwise the car is pushed towards the centre line.
    Quaternion _pushDirection;        ///< Relative to the obstacle, or to its root.
    bool _useRootRotation = false;
    float _forceBias = 50;  ///< Times `_scale`, in m/s.
    float _scale = 0.2f;
};

}  // namespace race
