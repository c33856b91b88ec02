#pragma once

#include "engine/core/list.h"
#include "race/basics/ability.h"
#include "race/basics/interaction.h"

namespace race {

// What all items that strike other cars do alike.

/// Hits the car at once. Online it only reports the touch, and the relay calls the hazard back on every client.
void HitOrReport(IMultiplayerInteractable& hazard, Weak<BaseCarController> car, Weak<BaseCarController> owner,
                 MultiplayerInteractType type);

/// What a car's special stat for an item makes of that item's strength; at least a tenth.
float SpecialFactor(Weak<BaseCarController> car, Ability::Identity id);

/// How much of a hit gets through the car's resistance and special stat.
float Vulnerability(Weak<BaseCarController> car, Ability::Identity id);

/// Locks or unlocks the item button, if the car is the player's.
void SetButtonLocked(BaseCarController& car, bool locked);

/// Ends the car's nitro burns.
void CutNitro(const BaseCarController& car);

/// The race order, leader first. Null, with a warning, when there are no standings.
List<Weak<BaseCarController>> RaceOrder();

}  // namespace race
