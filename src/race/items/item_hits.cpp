#include "race/items/item_hits.h"

#include "race/blackboard/game_world.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/nitro/nitro_attachment.h"
#include "services/race/game_static.h"

namespace race {

void HitOrReport(IMultiplayerInteractable& hazard, Weak<BaseCarController> car, Weak<BaseCarController> owner,
                 MultiplayerInteractType type) {
    if (GameStatic::Network() == GameMode::PvP) return car->OnHeraldInteract.Raise(owner, type);

    hazard.MultiplayerInteract(car);
}

float SpecialFactor(Weak<BaseCarController> car, Ability::Identity id) {
    return std::max(BaseCarControllerExtensions::GetSpecialStat(car, id) / 100 + 1, 0.1f);
}

float Vulnerability(Weak<BaseCarController> car, Ability::Identity id) {
    return (1 - car->Resistance()) * SpecialFactor(car, id);
}

void SetButtonLocked(BaseCarController& car, bool locked) {
    if (car.IsPlayerCar) (locked ? car.OnLockSkillButton : car.OnUnLockSkillButton).Raise();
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
