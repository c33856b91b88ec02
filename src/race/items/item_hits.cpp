#include "race/items/item_hits.h"

#include "common/components/game_layers.h"
#include "engine/physics/collider.h"
#include "race/blackboard/game_world.h"
#include "race/items/running_attachment.h"
#include "race/items/skills/flight_skill.h"
#include "race/items/skills/invisibility.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/nitro/nitro_attachment.h"
#include "services/race/game_static.h"

namespace race {

namespace {

bool IsOutOfHarm(const BaseCarController& car) {
    return car.FinishedRace() || car.IsDestroyedByRocket() || car.FindAttachment<InvisiableSkill>();
}

}  // namespace

bool CanBeHit(const BaseCarController& car, MultiplayerInteractType by) {
    using enum MultiplayerInteractType;
    if (IsOutOfHarm(car)) return false;

    const auto flight = car.FindAttachment<FictionSkillAttachment>();
    switch (by) {
        case StealNitro: return true;
        case Rocket: return flight ? flight->EatRocket : CanBeBlasted(car);
        case Bazooka:
        case ShockWave:
        case Spike: return CanBeBlasted(car);
        default: return !flight;
    }
}

bool CanBeBlasted(const BaseCarController& car) {
    return !IsOutOfHarm(car) && car.PhysicCollider->GetObject()->Layer() == GameLayers::Car;
}

bool HitOrReport(IMultiplayerInteractable& hazard, Weak<BaseCarController> car, Weak<BaseCarController> owner,
                 MultiplayerInteractType type) {
    if (!CanBeHit(*car, type)) return false;

    if (GameStatic::Network() == GameMode::PvP) {
        car->OnHeraldInteract.Raise(owner, type);
    } else {
        hazard.MultiplayerInteract(car);
    }
    return true;
}

float SpecialFactor(Weak<BaseCarController> car, Ability::Identity id) {
    return std::max(BaseCarControllerExtensions::GetSpecialStat(car, id) / 100 + 1, 0.1f);
}

float Vulnerability(Weak<BaseCarController> car, Ability::Identity id) {
    return (1 - car->Resistance()) * SpecialFactor(car, id);
}

void RefreshLock(BaseCarController& car) {
    const bool isLocked =
        car.Attachments().Any([](Weak<Attachment> each) { return each.Is<ILockingAttachment>() && each->IsEnabled(); });
    if (std::exchange(car.IsLockedButton, isLocked) != isLocked)
        (isLocked ? car.OnLockSkillButton : car.OnUnLockSkillButton).Raise();
}

void CutNitro(const BaseCarController& car) {
    if (const auto burn = car.FindAttachment<NitroAttachment>()) burn->Detach();
    if (const auto burst = car.FindAttachment<QuickNitroAttachment>()) burst->Detach();
}

List<Weak<BaseCarController>> RaceOrder() {
    const auto order = GameWorld::Data().GetValue(BlackboardKeys::ListCarRank);
    if (order.IsNull()) Log::Warning("Không lấy được danh sách xếp hạng xe trong blackboard");
    return order;
}

}  // namespace race
