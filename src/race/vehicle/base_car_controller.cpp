/*
 * Answers questions about a car's state from what is attached to it, and keeps the car's register
 * of interactive items on its blackboard. Nitro and boost have no flags of their own here: each
 * counts as active while an attachment of its type is on the car's list. The register groups items
 * by type and is changed only in PvP races.
 */
#include "race/vehicle/base_car_controller.h"

#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/vehicle/nitro/booster_attachment.h"
#include "race/vehicle/nitro/nitro_attachment.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(BaseCarController, FIELD(Machine), FIELD(SubComponents), FIELD(PhysicCollider), FIELD(IsAutoDrive),
         FIELD(InteractDecoCooldownStart), FIELD(BodyTrans), FIELD(FrontTrans), FIELD(MineHolderPos),
         FIELD(StormHolderPos), FIELD(OilHolderPos), FIELD(RocketHolderPos), FIELD(RocketTargetMiddle),
         FIELD(RocketModelTrans), FIELD(RocketTargetWorldPoint), FIELD(BzkHolderPos), FIELD(BzkModelTrans),
         FIELD(BzkModelRangeTrans), FIELD(BzkModelRangeTransFake), FIELD(MeteorPos), FIELD(MagnetPos), FIELD(CamEndPos),
         METHOD(StartRev), METHOD(StartRacing));

bool BaseCarController::IsBoostering() const {
    return static_cast<bool>(FindAttachment<BoosterAttachment>());
}

bool BaseCarController::IsNitroring() const {
    return static_cast<bool>(FindAttachment<NitroAttachment>());
}

float BaseCarController::NitroTankAmount() const {
    // A car without a tank reads as empty.
    return NitroTank ? NitroTank->Amount() : 0;
}

void BaseCarController::AddMultiplayInteractItem(MultiplayerInteractType type, Weak<IMultiplayerInteractable> item) {
    if (GameStatic::Network() != GameMode::PvP) return;

    auto registry = _data.GetValue(BlackboardKeys::InteractableItemsMultiplay);
    // The first item of a type creates its list, and adding the same item again changes nothing.
    if (auto& items = registry.GetOrAdd(type); !items.Contains(item)) items.Add(item);
    // `registry` is a local variable, so the result is stored back under its key.
    _data.SetValue(BlackboardKeys::InteractableItemsMultiplay, registry);
}

void BaseCarController::RemoveMultiplayInteractItem(MultiplayerInteractType type, Weak<IMultiplayerInteractable> item) {
    // The same condition as for adding, so the two calls stay paired in every mode.
    if (GameStatic::Network() != GameMode::PvP) return;

    _data.GetValue(BlackboardKeys::InteractableItemsMultiplay).GetOrDefault(type).Remove(item);
}

}  // namespace race
