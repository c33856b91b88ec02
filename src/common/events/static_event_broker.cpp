/*
 * Holds the one process-wide broker and clears a chosen set of its events in bulk. Callers reach
 * it through Broker(), so subscriptions last until they are removed or ManualReload drops them.
 */
#include "common/events/static_event_broker.h"

#include "engine/core/global.h"

namespace common {

StaticEventBroker& Broker() {
    return Global<StaticEventBroker>();
}

// Only events named in these lists lose their listeners: OnPauseGame and OnPlayerFinish, for
// example, keep theirs. A new event has to be added here to be reset.
void StaticEventBroker::ManualReload() {
    // The fold calls RemoveAll on events of differing argument types. A Hook offers Clear instead,
    // so it would not compile here.
    const auto reset = [](auto&... events) { (events.RemoveAll(), ...); };
    reset(OnChangeMainSound, OnChangeSound, OnChangeSoundFx, OnChangeSensitivity, OnEnableSoundFxIngame, DefautSetting,
          OnLayoutSettingChange, OnResetLayoutUI, OnOpenSettingInGame);
    reset(OnCompleteLoadingMainMenu, OnCompleteLoadingMatch, OnCompleteLoadingShowroom, OnQuitShowroom,
          OnFinishLoadingEveryEvents);
    reset(OnStartRevPhase, OnStartRace, OnItemSpawnInScene, OnFinishRace, OnInitDataEndGameComplete, OnSetBoolEndGameUI,
          OnWatchAdsEndGame, OnReturnMainMenu);
    reset(SetLockControl, SetLockDoubleTapControl, SetInteractableUseAbility, OnShowHub, OnShowSwipeHandTutorial,
          OnStartStoryTutorial, OnShowGuidlineTutorial, OnShowItemBoxTutorial, OnShowUseItemTutorial, OnShowRemidDrive,
          OnShowCheckMark, OnShowEndGameTutorial, OnShowItemButton, OnShowNitroButton, OnShowNotifyOutTut,
          OnShowNitroTut, OnShowTapUseNitroTut, OnShowDoubleTapUseNitroTut, OnShowDodgeRocketTut, ShowAlertRocket,
          ActiveCameraRaw, DeativeCameraRaw);
}

}  // namespace common
