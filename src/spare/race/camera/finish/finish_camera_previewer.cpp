/*
 * Describes the optional setup camera, which the component destroys when it starts.
 */
#include "spare/race/camera/finish/finish_camera_previewer.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(FinishCameraPreviewer, FIELD(_setupCamera).Optional());

}  // namespace race
