#pragma once

#include "engine/core/list.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Cuts the space around an object into cells, at two points along x and two along z, each in ascending order.
class GridArea : public Component {
public:
    DESCRIBED(GridArea);

    virtual int GetAreaIndex(Vector3 position) const = 0;

protected:
    Weak<Transform> _simulationSpace;
    List<Weak<Transform>> _horizontalDividePoints;
    List<Weak<Transform>> _verticalDividePoints;
};

/// The eight zones around a car, numbered as `VehicleImpactZone`.
class CarCollisionArea : public GridArea {
public:
    DESCRIBED(CarCollisionArea);

    /// 0 for the centre, and on a dividing line.
    int GetAreaIndex(Vector3 position) const override;

    static bool IsHitFront(int area) { return area >= 0 && area <= 2; }
    static bool IsHitBack(int area) { return area >= 5 && area <= 7; }
    static bool IsHitLeft(int area) { return area == 0 || area == 3; }
    static bool IsHitRight(int area) { return area == 2 || area == 4; }
    static bool IsGetHitFront(int car, int other) { return IsHitFront(car) && IsHitBack(other); }
    static bool IsGetHitBack(int car, int other) { return IsGetHitFront(other, car); }
    static bool IsGetHitLeft(int car, int other) {
        return (IsHitLeft(car) && IsHitRight(other)) || (car == 5 && other == 7);
    }
    static bool IsGetHitRight(int car, int other) { return IsGetHitLeft(other, car); }
    static bool IsGetHitSide(int car, int other) { return IsGetHitLeft(car, other) || IsGetHitRight(car, other); }
};

}  // namespace race
