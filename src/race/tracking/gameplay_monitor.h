#pragma once

#include "engine/core/event.h"
#include "race/layer.h"

/// Watches how the player drives, for the results and the tutorial.
namespace race::GameplayMonitor {

struct State {
    bool IsInitialized = false;
    float ControlTime = 0;  ///< Seconds of driving by hand.
    int ControlCount = 0;   ///< How often the player has begun to drive by hand.
    int PerfectRevCount = 0;
    bool HasWatchedNitroAd = false;
    // The HUD's dodge game writes these two, and the rocket reads them.
    bool CanPlayerDodgeRocket = false;
    float DodgeDifference = 0;

    Event<bool> OnPlayerBecomeRocketTarget;
    Event<bool> OnPlayerDodgeRocketUsingBlink;
    Event<bool> ConcludePlayerCanDodgeRocket;
    Event<bool> OnRocketGetCloseToPlayer;
    Event<> ResetDataRocketTargetUI;
    Event<> OnPerfectRev;  ///< The HUD raises it.
};
State& Current();

/// At the start of each race.
void Initialize();
void Disable();
void ResetData();
void ResetDogeRocketData();
void HandlePerfectRev();
/// Once a frame.
void Process(float dt);

}  // namespace race::GameplayMonitor
