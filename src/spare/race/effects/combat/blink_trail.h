#pragma once

#include "engine/effects/line_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// A line behind a target that shortens to nothing in a second.
class BlinkTrail : public Component {
public:
    DESCRIBED(BlinkTrail);

    void Activate(Weak<Transform> target, Vector3 offset);

private:
    Weak<LineRenderer> _trail;
    float _trailLength = 50;
};

}  // namespace race
