/*
 * Fills a progress bar over a few seconds of unscaled time and then tells the opener how it ended.
 * Watch starts that routine, which ends in Finish(true), while Close goes straight to
 * Finish(false).
 */
#include "services/ads/ad_test_card.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "services/cache/back_key.h"

namespace services {

DESCRIBE(AdTestCard, FIELD(_watchAd), FIELD(_progress), FIELD(_rewardHint), FIELD(_seconds), METHOD(Watch),
         METHOD(Close));

void AdTestCard::Open(AdsFormat format, Action<bool> onGone) {
    _rewardHint->SetActive(format == AdsFormat::Reward);
    _onGone = std::move(onGone);
    // Otherwise the back key would close the screen beneath, which is waiting to pay.
    BackKey::Hold(this);
}

void AdTestCard::Watch() {
    _watchAd->SetInteractable(false);
    StartRoutine(Play());
}

Routine AdTestCard::Play() {
    for (float watched = 0; watched < _seconds; watched += Time::UnscaledDelta()) {
        _progress->SetFillAmount(watched / _seconds);
        co_await NextFrame();
    }
    Finish(true);
}

void AdTestCard::Finish(bool wasWatched) {
    Destroy(GetObject());
    // The slot is emptied before the call, so the card no longer holds the callback while it runs.
    std::exchange(_onGone, nullptr)(wasWatched);
}

}  // namespace services
