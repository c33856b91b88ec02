#pragma once

#include "engine/core/list.h"
#include "race/basics/ability.h"
#include "race/basics/interaction.h"

namespace race {

// What all items that strike other cars do alike.

/// Whether an item or a skill can do anything to the car. Nothing can to one that is out of the race or invulnerable,
/// and little to one in flight. A shield is no matter of this: it is hit, and breaks.
bool CanBeHit(const BaseCarController& car, MultiplayerInteractType by);
/// The same for what has no type: a cannon's shell and a meteor. All blasts spare a car that blinks or is a ghost.
bool CanBeBlasted(const BaseCarController& car);

/// Hits the car at once, if it can be hit. Online it only reports the touch, and the relay calls the hazard back on
/// every client. The device that drives the car has then decided for all, so the hazard does not ask again.
bool HitOrReport(IMultiplayerInteractable& hazard, Weak<BaseCarController> car, Weak<BaseCarController> owner,
                 MultiplayerInteractType type);

/// What a car's special stat for an item makes of that item's strength; at least a tenth.
float SpecialFactor(Weak<BaseCarController> car, Ability::Identity id);

/// How much of a hit gets through the car's resistance and special stat.
float Vulnerability(Weak<BaseCarController> car, Ability::Identity id);

/// Locks or unlocks the car's buttons, as its attachments say.
void RefreshLock(BaseCarController& car);

/// Ends the car's nitro burns.
void CutNitro(const BaseCarController& car);

/// The race order, leader first. Null, with a warning, when there are no standings.
List<Weak<BaseCarController>> RaceOrder();

}  // namespace race
