#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Slides a turning object sideways while it is near one of two opposite angles.
class UpdateCarGaragePosition : public Component {
public:
    DESCRIBED(UpdateCarGaragePosition);

private:
    void WhenCreated() override;
    void EachFrame() override;

    float targetX = 0.5f;   ///< The most that it slides.
    float deltaAngle = 30;  ///< The degrees over which that fades to nothing.
    Vector3 _originalPosition;
};

}  // namespace menu
