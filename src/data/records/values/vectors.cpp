#include "data/records/values/vectors.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(Vector2D, WIRE(1, x), WIRE(2, y));
DESCRIBE(Vector3D, WIRE(1, x), WIRE(2, y), WIRE(3, z));

}  // namespace data
