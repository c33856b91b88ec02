/*
 * Each enable restarts a coroutine that sets the local scale once a frame, as a growing multiple
 * of the scale read at creation.
 */
#include "race/hazards/props/scale_item_controller.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(ScaleItemController, FIELD(_maxScale), FIELD(_timeScale));

void ScaleItemController::WhenEnabled() {
    StopRoutines();
    GetTransform()->SetLocalScale(_defaultScale);
    StartRoutine(ScaleObject());
}

Routine ScaleItemController::ScaleObject() {
    for (float elapsed = 0; elapsed < _timeScale;) {
        elapsed += Time::Delta();
        // With the defaults, 0.1 s in, the factor is 7 * 0.1 / 0.2 = 3.5.
        GetTransform()->SetLocalScale(_defaultScale * (_maxScale * elapsed / _timeScale));
        co_await NextFrame();
    }
}

}  // namespace race
