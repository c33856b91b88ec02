/*
 * Describes a decal's three surface ids and the empty DecalData.
 */
#include "data/records/customisation/decal.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(DecalExtend, WIRE(1, SurfaceId), WIRE(2, GlassSurfaceId), WIRE(3, RimSurfaceId));
DESCRIBE(DecalData);

}  // namespace data
