#include "multiplayer/match/hazard_hits.h"

#include <limits>

#include "engine/core/log.h"
#include "engine/scene/transform.h"
#include "race/blackboard/game_world.h"
#include "race/items/field/spike_mine.h"

namespace multiplayer {

Weak<BaseCarController> CarById(int networkId) {
    const auto cars = GameWorldBlackboard::GetStoredVehicleList();
    if (networkId < 0 || networkId >= cars.Count()) throw RangeError(fmt::format("There is no car {}", networkId));
    return cars[networkId];
}

bool HazardHits::HasAny(const Weak<BaseCarController>& attacker, MultiplayerInteractType type) {
    if (!attacker) return false;
    const auto registry = attacker->Data().GetValue(BlackboardKeys::InteractableItemsMultiplay);
    return !registry.GetOrDefault(type).IsEmpty();
}

Weak<IMultiplayerInteractable> HazardHits::FindNearest(const Weak<BaseCarController>& attacker,
                                                       MultiplayerInteractType type,
                                                       const Weak<BaseCarController>& car) {
    const auto registry = attacker->Data().GetValue(BlackboardKeys::InteractableItemsMultiplay);
    if (registry.IsNull()) return {};
    if (!registry.ContainsKey(type)) {
        Log::Warning("Can't find interactable in blackboards {}", EnumName(type));
        return {};
    }
    Weak<IMultiplayerInteractable> nearest;
    float least = std::numeric_limits<float>::max();
    for (const auto& hazard : registry[type]) {
        const auto component = hazard.As<Component>();
        if (!component) continue;
        const float distance = Distance(component->GetTransform()->Position(), car->GetTransform()->Position());
        if (distance >= least) continue;
        least = distance;
        nearest = hazard;
    }
    return nearest;
}

void HazardHits::Perform(const Weak<IMultiplayerInteractable>& hazard, const Weak<BaseCarController>& car,
                         bool showsBlast) {
    const auto mine = hazard.As<SpikeItemController>();
    hazard->MultiplayerInteract(car);
    if (showsBlast && mine) mine->ExplodeVisual();
}

}  // namespace multiplayer
