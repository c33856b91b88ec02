#pragma once

#include "multiplayer/layer.h"
#include "race/vehicle/base_car_controller.h"

namespace multiplayer {

/// The car with that network id, which is its index in the race's list. Throws `RangeError` when there is none.
Weak<BaseCarController> CarById(int networkId);

/// The hits of hazards, which every client of an online race applies to its own copies of them.
namespace HazardHits {

/// Whether the attacker has a live hazard of that type.
bool HasAny(const Weak<BaseCarController>& attacker, MultiplayerInteractType type);
/// The attacker's live hazard of that type that is nearest to the car; absent when there is none.
Weak<IMultiplayerInteractable> FindNearest(const Weak<BaseCarController>& attacker, MultiplayerInteractType type,
                                           const Weak<BaseCarController>& car);

/// `showsBlast` is for a client on which no mine has gone off by itself.
void Perform(const Weak<IMultiplayerInteractable>& hazard, const Weak<BaseCarController>& car, bool showsBlast);

}  // namespace HazardHits
}  // namespace multiplayer
