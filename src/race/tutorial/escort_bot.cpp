/*
 * Holds a tutorial bot at a distance from the player by changing its base speed and acceleration.
 * On each update the bot measures where the player is, `GetStateUpdate` turns that into a speed
 * state, and `ChangeSpeedState` applies the state to the car. The decision depends on its
 * arguments alone; the bot remembers just the last state, to notice a change.
 */
#include "race/tutorial/escort_bot.h"

#include <limits>

#include "engine/scene/transform.h"
#include "race/audio/engine_sound_blender.h"
#include "race/audio/realistic_engine_rpm.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/virtual_auto_drive.h"

namespace race {
namespace {

// Against the player's base values.
constexpr float CatchUpSpeed = 45;
constexpr float CatchUpAcceleration = 65;
constexpr float DropBackSpeed = -25;

/// A bot keeps its speed from the least distance of its behaviour to this much more.
constexpr float DistanceSlack = 5;

float LeastDistance(EscortBehaviour behaviour, bool isHoldToDrive) {
    switch (behaviour) {
        case EscortBehaviour::FrontPlayer: return isHoldToDrive ? 75 : 55;
        case EscortBehaviour::BehindAwayPlayer: return isHoldToDrive ? 120 : 100;
        default: return 20;
    }
}

}  // namespace

SpeedState GetStateUpdate(EscortBehaviour behaviour, const EscortSituation& situation) {
    using enum SpeedState;
    const float least = LeastDistance(behaviour, situation.IsHoldToDrive);
    // Squares are compared to save the root. In front of the player, without hold-to-drive, the
    // band runs from 55 to 60, which is 3025 to 3600.
    const bool isTooNear = situation.SquaredDistance < least * least;
    const bool isTooFar = situation.SquaredDistance > (least + DistanceSlack) * (least + DistanceSlack);

    if (behaviour == EscortBehaviour::FrontPlayer) {
        // These two cases come before the stop below, so a front bot that is behind or too close
        // still pulls ahead while the player stands.
        if (situation.IsPlayerAhead) return IncreaseWithSfxVfx;
        if (isTooNear) return Increase;
    }
    if (situation.IsHoldToDrive && !situation.IsPlayerDriving) return Stop;
    if (behaviour == EscortBehaviour::KeepSpeed) return Keep;
    if (behaviour == EscortBehaviour::FrontPlayer) return isTooFar ? Reduce : Keep;
    // For the bots behind: one that has passed the player or come too close slows down.
    // `BehindPlayer` keeps its speed from 20 to 25 and speeds up beyond that.
    if (!situation.IsPlayerAhead || isTooNear) return ReduceWithoutSfxVfx;
    return isTooFar ? Increase : Keep;
}

void EscortBot::Update(bool isPlayerDriving) {
    // The dot product with the bot's forward direction is positive when the player is ahead of the
    // bot.
    const Vector3 directionToPlayer = _player->GetTransform()->Position() - Car->GetTransform()->Position();
    ChangeSpeedState(
        GetStateUpdate(Behaviour, {.IsPlayerAhead = Dot(Car->GetTransform()->Forward(), directionToPlayer) > 0,
                                   .SquaredDistance = SqrLength(directionToPlayer),
                                   .IsHoldToDrive = _isHoldToDrive,
                                   .IsPlayerDriving = isPlayerDriving}));
}

void EscortBot::SetEngineSound(bool isOn) const {
    if (const auto sound = Car->FindInChildren<EngineSoundBlender>()) sound->SetEnabled(isOn);
    if (const auto rpm = Car->FindInChildren<RealisticEngineRPM>()) rpm->SetEnabled(isOn);
}

void EscortBot::ChangeSpeedState(SpeedState state) {
    using enum SpeedState;
    // The rest runs on a change of state only, so the player's base values are read at that moment
    // and not followed afterwards. The initial `None` lets the first update through.
    if (std::exchange(_state, state) == state) return;

    const bool increases = state == Increase || state == IncreaseWithSfxVfx;
    const bool reduces = state == Reduce || state == ReduceWithoutSfxVfx;
    Car->Find<VirtualAutoDrive>()->SetAutoAccelTimer(state == Stop ? 0 : std::numeric_limits<float>::max());
    // With a base speed of 100 for the player, the bot gets 145 to catch up, 75 to drop back and
    // 100 otherwise.
    Car->SetBaseMaxSpeed(_player->BaseMaxSpeed() + (increases ? CatchUpSpeed : reduces ? DropBackSpeed : 0));
    Car->SetBaseMaxAccel(_player->BaseMaxAccel() + (increases ? CatchUpAcceleration : 0));
    // Sends true for the loud increase and false for `Reduce`; the remaining states raise nothing.
    if (state == IncreaseWithSfxVfx || state == Reduce) Car->OnPlayNitroVFXSFX.Raise(increases);
}

}  // namespace race
