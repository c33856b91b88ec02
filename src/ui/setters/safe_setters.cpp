/*
 * Makes a button non-interactable and restores it after a delay, through a host's timer or inside
 * a coroutine.
 */
#include "ui/setters/safe_setters.h"

#include "common/time/delays.h"
#include "engine/tasks/wait.h"

namespace data::QuorUtils {

void PreventDoubleClick(Weak<Component> mono, Weak<Button> btn) {
    if (!mono || !btn) return;

    btn->SetInteractable(false);
    Helper::Delay(mono, 1, [btn] { TrySetInteractable(btn, true); });
}

Task<> PreventDoubleClickAsync(Weak<Button> btn, int sec) {
    if (!btn) co_return;

    btn->SetInteractable(false);
    co_await WaitSeconds(static_cast<float>(sec));
    // The button may have gone during the wait, so this checks it again.
    TrySetInteractable(btn, true);
}

}  // namespace data::QuorUtils
