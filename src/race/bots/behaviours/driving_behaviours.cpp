/*
 * Drives three effects on a bot's car through its brain: a speed modifier held while steering is
 * awake, a nitro boost, and the outcome of the start rev. The modifier and the start listener are
 * added in `WakeUp` and must be taken off in `Sleep`. The boost and the rev outcome work by
 * attaching an instance of an `Attachment` to the car.
 */
#include "race/bots/behaviours/driving_behaviours.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(SteerAction, FIELD(_brain));
DESCRIBE(BurnNitroAction, FIELD(_brain), FIELD(_activeNitroThreshold), FIELD(_nitroAttachment),
         FIELD(_dontUseNitroWhenFallback));
DESCRIBE(RevResolver, FIELD(Brain), FIELD(PerfectResult), FIELD(OverResult), FIELD(Nitro));

void SteerAction::WakeUp() {
    _brain->Target()->Machine->MaxSpeed.AddModify(SteerDebuff);
}

void SteerAction::Sleep() {
    // The car or its machine may be gone before the behaviour sleeps, and then there is no
    // modifier left to remove.
    const auto car = _brain->Target();
    if (car && car->Machine) car->Machine->MaxSpeed.RemoveModify(SteerDebuff);
}

void BurnNitroAction::Tick() {
    if (BurnNitroCondition()) StartBurnNitro();
}

bool BurnNitroAction::BurnNitroCondition() const {
    auto& car = *_brain->Target();
    // `Tick` asks every frame, so the `IsNitroring` test keeps a burning boost from being attached
    // again.
    if (car.NitroTankAmount() < _activeNitroThreshold || car.IsNitroring() || car.IsLockedButton) return false;
    // Reads what `SpeedAdjustor` last wrote to the car's own blackboard: 0 or 12 lets the nitro
    // fire, -12 saves it.
    return !_dontUseNitroWhenFallback || car.Data().GetValue(BlackboardKeys::DesiredDistance) >= 0;
}

void BurnNitroAction::StartBurnNitro() {
    const auto car = _brain->Target();
    _nitroAttachment->AttachInstance(car);
    if (GameStatic::Network() == GameMode::PvP) car->OnHeraldUseNitro.Raise();
}

void RevResolver::WakeUp() {
    ChannelCenter::AddListener(Channels::StartRace, Bind(this, &RevResolver::ResolveResult));
}

void RevResolver::Sleep() {
    ChannelCenter::RemoveListener(Channels::StartRace, Bind(this, &RevResolver::ResolveResult));
}

void RevResolver::Resolve(float amount) {
    const auto car = Brain->Target();
    // A car without a tank skips the refill but still gets the boost.
    if (car->NitroTank) car->NitroTank->AddNitroWithoutEffectStartGame(amount);
    Nitro->AttachInstance(car);
}

// `Result` must be set before the start signal. `Normal` attaches nothing.
void RevResolver::ResolveResult() {
    if (Result == RevState::Over) ResolveOver();
    if (Result == RevState::Perfect) ResolvePerfect();
}

}  // namespace race
