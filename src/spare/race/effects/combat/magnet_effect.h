#pragma once

#include "engine/effects/line_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Two lines between two points, and two magnets that face each other.
class MagnetEffect : public Component {
public:
    DESCRIBED(MagnetEffect);

private:
    void EachFrame() override;

    Weak<LineRenderer> _magnet, _rock;
    Weak<Transform> _magnetModel1, _magnetModel2;
    Weak<Transform> _magnetPoint1, _magnetPoint2;
};

}  // namespace race
