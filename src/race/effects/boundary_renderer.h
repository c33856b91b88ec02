#pragma once

#include "engine/math/color.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace engine {
class MeshRenderer;
}

namespace race {

/// The piece of wall that shows a car where the track ends. `VehicleBoundary` places and colours it.
class BoundaryRenderer : public Component {
public:
    DESCRIBED(BoundaryRenderer);

    void SetActive(bool value);
    void SetColor(Color color);
    void SetPositionAndRotation(Vector3 position, Quaternion rotation) {
        GetTransform()->SetPositionAndRotation(position, rotation);
    }

private:
    Weak<MeshRenderer> _renderer;
};

}  // namespace race
