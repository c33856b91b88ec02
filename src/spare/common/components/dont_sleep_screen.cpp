#include "spare/common/components/dont_sleep_screen.h"

#include "engine/core/describe.h"
#include "engine/platform/desktop.h"

namespace common {

DESCRIBE(DontSleepScreen);

void DontSleepScreen::WhenStarted() {
    Desktop::KeepScreenAwake(true);
}

void DontSleepScreen::WhenDestroyed() {
    Desktop::KeepScreenAwake(false);
}

}  // namespace common
