/*
 * Describes the four label strings as fields, under their member names.
 */
#include "spare/race/vehicle/car_category_stat_labels.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(CarCategoryStatLabels, FIELD(SpeedLabel), FIELD(AccelerationLabel), FIELD(DurabilityLabel), FIELD(NitroLabel));

}  // namespace race
