/*
 * Describes `sun`, which must be set before the component starts.
 */
#include "race/track/trackside/render_settings_applier.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(RenderSettingsApplier, FIELD(sun));

}  // namespace race
