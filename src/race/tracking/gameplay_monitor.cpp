/*
 * Keeps one global record of how the player drives. `Process` adds up the driving by hand, and the
 * perfect revs arrive through an event that the record subscribes to when it is built.
 * `Initialize` clears the counts but leaves the event's listeners in place.
 */
#include "race/tracking/gameplay_monitor.h"

#include "engine/core/global.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race::GameplayMonitor {
namespace {

struct Monitor : State {
    Monitor() { OnPerfectRev += &HandlePerfectRev; }

    bool PreviouslyControl = false;
};

void TrackPlayerControl(float dt) {
    const auto car = Player::CurrentCar();
    if (!car || car->CurrentState != RacerState::Race) return;

    auto& monitor = Global<Monitor>();
    // Stored before the return below, so that a frame on auto drive arms the next count. The
    // frames hand, hand, auto, hand give a `ControlCount` of 2.
    const bool wasByHand = std::exchange(monitor.PreviouslyControl, !car->IsAutoDrive);
    if (car->IsAutoDrive) return;

    monitor.ControlTime += dt;
    if (!wasByHand) ++monitor.ControlCount;
}

}  // namespace

State& Current() {
    return Global<Monitor>();
}

void Initialize() {
    ResetData();
    Current().IsInitialized = true;
}

void Disable() {
    Current().IsInitialized = false;
}

void ResetData() {
    ResetDogeRocketData();
    auto& monitor = Global<Monitor>();
    monitor.ControlTime = 0;
    monitor.ControlCount = 0;
    monitor.PerfectRevCount = 0;
    monitor.HasWatchedNitroAd = false;
    monitor.PreviouslyControl = false;
}

void ResetDogeRocketData() {
    Current().CanPlayerDodgeRocket = false;
    Current().DodgeDifference = 0;
}

void HandlePerfectRev() {
    ++Current().PerfectRevCount;
}

void Process(float dt) {
    TrackPlayerControl(dt);
}

}  // namespace race::GameplayMonitor
