#pragma once

#include "common/events/hook.h"
#include "engine/core/event.h"
#include "engine/scene/layers.h"

namespace engine {
class Component;
class RectTransform;
class Transform;
}  // namespace engine

namespace race {
struct RocketTarget;
}

namespace common {

/// The events through which the race, its screens, the tutorial and the menus tell each other things. They outlive
/// scenes: `Broker().OnFinishRace += Bind(this, &Hud::Hide)`, `Broker().OnFinishRace.Raise()`.
struct StaticEventBroker {
    /// Removes the listeners of the events that belong to one run of play. The hooks keep their handlers.
    void ManualReload();

    // Sound and settings. Volumes are from 0 to 1.
    Event<float> OnChangeMainSound;
    Event<float> OnChangeSound;  ///< The music.
    Event<float> OnChangeSoundFx;
    Event<float> OnChangeVoiceVolume;
    Event<float> OnChangeSensitivity;
    Event<bool> OnEnableSoundFxIngame;
    Event<bool> DefautSetting;  ///< Asks for the default settings back.
    Event<int> OnLayoutSettingChange;
    Event<int> OnResetLayoutUI;
    Event<bool> OnOpenSettingInGame;
    Event<bool> OnPauseGame;
    Hook<bool()> IsDefaultSetting;

    // Loading.
    Event<> OnCompleteLoadingMainMenu;
    Event<> OnCompleteLoadingMatch;
    Event<> OnCompleteLoadingShowroom;
    Event<> OnQuitShowroom;
    Event<> OnFinishLoadingEveryEvents;  ///< The main menu's entry checks are over.

    // The course of a race.
    Event<> OnLoadedInLevel;
    Event<> OnStartRevPhase;
    Event<> OnStartRace;
    Event<> OnLevelRaceStart;
    Event<Weak<Component>> OnItemSpawnInScene;  ///< An oil puddle or a rocket.
    Event<> OnPlayerFinish;
    Event<> OnFinishRace;
    Event<> OnLevelRaceEnd;

    // The end of a race. A hook's action runs when its screen or transition is over.
    Event<> OnInitDataEndGameComplete;
    Event<> OnTapToEndGameLayerShow;
    Event<> OnEndgameUIShowUp;
    Event<bool> OnSetBoolEndGameUI;          ///< The results are shown or hidden.
    Event<Action<float>> OnWatchAdsEndGame;  ///< The action gets the bonus factor when the advert succeeds.
    Event<bool> OnReturnMainMenu;
    Hook<bool()> HasChest;
    Hook<bool()> UpRank;
    Hook<void(Action<>)> OpenChestInGame;
    Hook<void(Action<>)> OpenUpRankLayer;
    Hook<void(float, Action<>)> OnTransitionUI;
    Hook<> OnQuickShowEndGameUI;

    // Nitro for watching an advert.
    Event<> OnOpenNitroAds;
    Event<> OnClickNitroAds;
    Event<Action<>> OnNitroAdsPause;
    Event<bool, Action<>> OnNitroAdsResume;  ///< Whether it was watched, and what resumes the race.
    Event<> OnCloseNitroAds;
    Event<Action<>, Action<>> OnShowPopupNoAdsAvailable;

    // The tutorial.
    Event<bool> SetLockControl;
    Event<bool> SetLockDoubleTapControl;
    Event<bool> SetInteractableUseAbility;
    Event<float> OnShowHub;  ///< Shows the HUD over that many seconds.
    Event<bool> OnShowSwipeHandTutorial;
    Event<> OnStartStoryTutorial;
    Event<bool> OnShowGuidlineTutorial;
    Event<bool> OnShowItemBoxTutorial;
    Event<bool> OnShowUseItemTutorial;
    Event<bool> OnShowRemidDrive;
    Event<> OnShowCheckMark;
    Event<bool> OnShowEndGameTutorial;
    Event<> OnShowItemButton;
    Event<> OnShowNitroButton;
    Event<> OnShowNotifyOutTut;
    Event<bool> OnShowNitroTut;
    Event<bool> OnShowTapUseNitroTut;
    Event<bool> OnShowDoubleTapUseNitroTut;
    Event<bool> OnShowDodgeRocketTut;
    Event<bool> ShowAlertRocket;
    Event<bool> OnOpenTutPvP;
    Event<LayerMask> ActiveCameraRaw;
    Event<> DeativeCameraRaw;
    Hook<Weak<RectTransform>()> GetRectButtonUseAbility;
    Hook<Weak<RectTransform>()> GetRectButtonNitro;
    Hook<Shared<race::RocketTarget>(Weak<Transform>)> GetRocketTarget;  ///< For the car that fires.

    // Multiplayer.
    Event<> OnStartGameMultiplay;
    Event<float> OnReconnectSuccess;  ///< Seconds since the match started.
    Event<> OnFinishRaceLocalPvP;
    Event<bool> OnShowPopupReturnMenuMultiplay;
    Event<int> OnUpdatePingLobby;
    Event<int> OnSetPingImageIngame;

    // Bad networks, simulated by the developer tools.
    Event<float> OnChangeLatencyInGame;
    Event<float> OnChangePackageLossInGame;
    Event<float> OnChangeLatencyLobby;
    Event<float> OnChangePackageLossLobby;
};

/// The one broker.
StaticEventBroker& Broker();

}  // namespace common
