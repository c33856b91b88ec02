/*
 * Switches a touch-blocking object on and off, with a time limit on each lock.
 */
#include "ui/layers/full_screen_block.h"

#include "common/time/delays.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(FullScreenBlock, FIELD(_lockObj));

void FullScreenBlock::Lock() {
    constexpr float longestLock = 3;
    // Drops the earlier lock's timer: locks at 0 and 2 seconds end at 5, not 3.
    StopRoutines();
    GetObject()->SetAsLastSibling();
    _lockObj->SetActive(true);
    Helper::Delay(this, longestLock, Bind(this, &FullScreenBlock::Unlock));
}

void FullScreenBlock::Unlock() {
    StopRoutines();
    _lockObj->SetActive(false);
}

}  // namespace ui
