#pragma once

#include "race/layer.h"

namespace race {

// By these an attachment tells the car, and its other attachments, what kind of effect it is:
// `attachment.Is<IDisableSpeedAttachment>()`, `car->FindAttachment<IRammingAttachment>()`.

/// Good for its car.
class IPositiveAttachment {};
/// Deploys a weapon.
class IAttackAttachment {};
/// Its arrival ends nitro and boosts.
class IDisableSpeedAttachment {};
/// Its arrival interrupts an item or a skill.
class IInterruptAttachment {};
/// Turns the car invisible.
class IInvisibleAttachment {};
/// The auto-drive keeps full throttle while it lasts: nitro, and the thunder bolt, meteor and invisibility skills.
class IFullThrottleAttachment {};
/// The car does not touch other cars' pushers: the meteor skill.
class IRammingAttachment {};
/// Other cars do not push the car: a meteor's hit.
class IUnpushableAttachment {};
/// A rocket has locked on to the car.
class IRocketAlertAttachment {};

/// Lasts longer when it catches a car on nitro or a boost: oil.
class IExtendedBySpeedAttachment {
public:
    bool Extend = false;
};

}  // namespace race
