#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Moves its object out of its parent to the origin, where it survives scene loads.
class DetachParentAndRescale : public Component {
public:
    DESCRIBED(DetachParentAndRescale);

    void DestroyThis() { Destroy(GetObject()); }

private:
    void WhenStarted() override;
};

}  // namespace race
