/*
 * Describes Course, an asset and not a wire record, by unnumbered fields.
 */
#include "data/records/race/course.h"

#include "engine/core/describe.h"

namespace data {

DESCRIBE(Course, FIELD(LapLength), FIELD(BoxRows));

}  // namespace data
