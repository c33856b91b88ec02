/*
 * Finds the player's rev, makes random offsets for a shake and runs two image effects on tweens.
 * GlowPulse keeps its tween, so that a new pulse can replace a running one; PerfectGlow keeps none
 * and lets its tweens run out.
 */
#include "race/hud/start/start_effects.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "race/vehicle/rev/rev.h"

namespace race {

DESCRIBE(GlowPulse, FIELD(Glow).Optional(), FIELD(StartColor), FIELD(EndColor), FIELD(Scale), FIELD(Seconds));
DESCRIBE(PerfectGlow, FIELD(Rings), FIELD(EndColor), FIELD(Scale), FIELD(Seconds));

Weak<Rev> FindPlayerRev() {
    const auto car = Player::CurrentCar();
    const auto rev = car ? car->FindInChildren<Rev>() : nullptr;
    if (!rev) Log::Error("There are no rev attachments. Can't rev");
    return rev;
}

Vector2 RandomJitter(float amount) {
    return {Random::Range(-amount, amount), Random::Range(-amount, amount)};
}

void GlowPulse::Pulse() {
    if (!Glow) return;
    // The old tween has to go before the reset, or it would go on changing the same colour and
    // scale.
    _pulse.Kill();
    Glow->SetColor(StartColor);
    Glow->GetTransform()->SetLocalScale(Vectors::One);
    _pulse = Tweens::Sequence(Glow)
                 .Append(Tweens::Tint(Glow, EndColor, Seconds))
                 .Join(Tweens::Scale(Glow->GetTransform(), Scale, Seconds));
}

void GlowPulse::KeepPulsing() {
    // Relies on the tween testing false once it has run out.
    if (!_pulse) Pulse();
}

void PerfectGlow::Play() const {
    for (const auto& ring : Rings) {
        ring->SetEnabled(true);
        // Both tweens start from the scale and colour that the ring has now.
        Tweens::Scale(ring->GetTransform(), Scale, Seconds);
        Tweens::Tint(ring, EndColor, Seconds);
    }
}

}  // namespace race
