/*
 * Brings a world position into the simulation space, sorts its x and z into three bands each, and
 * looks the zone up by row and column.
 */
#include "spare/race/vehicle/contact/car_collision_area.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(GridArea, FIELD(_simulationSpace), FIELD(_horizontalDividePoints), FIELD(_verticalDividePoints));
DESCRIBE(CarCollisionArea);

int CarCollisionArea::GetAreaIndex(Vector3 position) const {
    constexpr int BackToFront[3][3] = {{5, 6, 7}, {3, 0, 4}, {0, 1, 2}};
    const Vector3 local = _simulationSpace->InverseTransformPoint(position);
    const auto cell = [](float value, float low, float high) {
        // With points at -1 and 1, an x of 3 passes both and gives column 2; a z of 2 gives row 2,
        // so zone 2.
        return value == low || value == high ? -1 : (value > low) + (value > high);
    };
    const int column =
        cell(local.x, _horizontalDividePoints[0]->LocalPosition().x, _horizontalDividePoints[1]->LocalPosition().x);
    const int row =
        cell(local.z, _verticalDividePoints[0]->LocalPosition().z, _verticalDividePoints[1]->LocalPosition().z);
    return row < 0 || column < 0 ? 0 : BackToFront[row][column];
}

}  // namespace race
