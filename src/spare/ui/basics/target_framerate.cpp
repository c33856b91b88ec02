#include "spare/ui/basics/target_framerate.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace ui {

DESCRIBE(TargetFramerate, FIELD(targetFrameRate));

void TargetFramerate::WhenStarted() {
    Time::SetTargetFrameRate(targetFrameRate);
}

}  // namespace ui
