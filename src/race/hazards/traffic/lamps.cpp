/*
 * Sets one shader property on each lamp that exists, and lets a countdown alternate between its
 * two values.
 */
#include "race/hazards/traffic/lamps.h"

namespace race {

namespace {

void SetLampBoost(const Lamps& lamps, float boost) {
    static const PropertyId Boost("_Boost");
    for (const auto& lamp : lamps) {
        if (lamp) lamp->Overrides().SetFloat(Boost, boost);
    }
}

}  // namespace

void TurnOnLight(const Lamps& lamps) {
    SetLampBoost(lamps, 1.8f);
}

void TurnOffLight(const Lamps& lamps) {
    SetLampBoost(lamps, 0);
}

void LampBlinker::FlashingLight(const Lamps& lamps, float dt) {
    // With a dt of 0.1 the first swap comes on the third call: 0.15, 0.05, -0.05.
    if ((_timeSwapLight -= dt) >= 0) return;

    _isToggle ? TurnOnLight(lamps) : TurnOffLight(lamps);
    _timeSwapLight = SwapSeconds;
    _isToggle = !_isToggle;
}

}  // namespace race
