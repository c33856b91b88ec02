#pragma once

#include "engine/effects/particle_system.h"
#include "race/layer.h"

namespace race {

/// Plays the effect beside it, as if the car had collected some nitro.
class DemoNitroCollectEffect : public Component {
public:
    DESCRIBED(DemoNitroCollectEffect);

    void ActiveNitroCollectEffect();
};

}  // namespace race
