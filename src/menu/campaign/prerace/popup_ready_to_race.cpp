/*
 * Passes a press on the popup's play button on as an event, dropping presses that follow too fast,
 * and clears that wait when the popup is closed through its other handler.
 */
#include "menu/campaign/prerace/popup_ready_to_race.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/campaign/events.h"
#include "menu/campaign/open.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

constexpr float SecondsBetweenPresses = 0.5f;

}  // namespace

DESCRIBE(PopupReadyToRace, FIELD(playSound), METHOD(OnPlayAnywayClick), METHOD(OnHideCurrentStack));

void PopupReadyToRace::OnPlayAnywayClick() {
    // With a press counted at 10.0, one at 10.4 is dropped and one at 10.6 counts. A dropped press
    // does not restart the wait.
    if (Time::Now() - _timeCheck <= SecondsBetweenPresses) return;

    _timeCheck = Time::Now();
    if (playSound) SoundManager::Instance()->PlayOneShotFx(playSound);
    EventManager::OnPlayAnywayClick.CallIfSet();
}

void PopupReadyToRace::OnHideCurrentStack() {
    _timeCheck = 0;
    CloseTopLayer();
}

Task<> ShowPopupReadyToRace(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::PopupReadyToRaceLayer), {}, std::move(onDone));
}

}  // namespace menu
