#pragma once

#include <vector>

#include "engine/render/renderer.h"
#include "race/layer.h"

namespace race {

/// Renderers that glow by their "_Boost".
using Lamps = std::vector<Weak<Renderer>>;

void TurnOnLight(const Lamps& lamps);
void TurnOffLight(const Lamps& lamps);

/// Switches lamps on and off twice a second, for as long as it is called.
class LampBlinker {
public:
    void FlashingLight(const Lamps& lamps, float dt);

private:
    static constexpr float SwapSeconds = 0.25f;

    float _timeSwapLight = SwapSeconds;
    bool _isToggle = true;  ///< They come on next.
};

}  // namespace race
