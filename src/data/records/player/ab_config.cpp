/*
 * Gives the A/B assignment its wire form, a single numbered field.
 */
#include "data/records/player/ab_config.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ABConfig, WIRE(1, CamViewIndex));

}  // namespace data
