#include "spare/menu/tutorial/workshop/lock_fuse_accessory.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/layer.h"
#include "menu/tutorial/events.h"

namespace menu {

DESCRIBE(LockFuseAccessory, FIELD(button), FIELD(lockImage), FIELD(lockSprite), FIELD(unlockSprite),
         FIELD(shakeDuration), FIELD(shakeVibrato), FIELD(shakeStrength), FIELD(timeHide));

void LockFuseAccessory::WhenEnabled() {
    button->SetInteractable(false);
    PlayAnimUnlock();
}

void LockFuseAccessory::PlayAnimUnlock() {
    GetObject()->SetActive(true);
    Tweens::Kill(lockImage);
    lockImage->SetSprite(lockSprite);
    Tweens::Shake(Tweens::LocalAnglesOf(lockImage->GetTransform()), {0, 0, shakeStrength}, shakeDuration,
                  {.Vibrato = shakeVibrato})
        .OnComplete(Bind(this, [this] { Open(); }));
}

Task<> LockFuseAccessory::Open() {
    lockImage->SetSprite(unlockSprite);
    co_await WaitSeconds(timeHide, DestructionToken());
    EventManager::OnShowGotoWorkShopTut.CallIfSet();
    GetObject()->SetActive(false);
}

}  // namespace menu
