#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/render/camera.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Something on a canvas in the world that floats above a car, faces the camera and keeps a readable size.
class CarOverlay : public Component {
public:
    DESCRIBED(CarOverlay);

    static constexpr float MIN_RANGE_DISTANCE = 35;   ///< From this depth on, only the nearest two are shown...
    static constexpr float MAX_RANGE_DISTANCE = 300;  ///< ...and none beyond this.

    /// Draws the nearest on top, and sizes or hides each by its depth. A greater `scaleRatio` makes all smaller.
    template <class Overlay>
    static void Arrange(std::vector<Weak<Overlay>>& overlays, float scaleRatio) {
        std::ranges::sort(overlays, {}, [](const auto& overlay) { return overlay->Deep; });
        int farCount = 0;
        auto sibling = static_cast<int>(overlays.size());
        for (const auto& overlay : overlays) overlay->TakePlace(--sibling, scaleRatio, farCount);
    }

    /// `height` is in metres above the car's roof.
    void Follow(const Camera& camera, float height);
    /// Small changes are smoothed.
    void SetScale(float scale);

    Weak<BaseCarController> TargetCar;
    float Deep = 0;  ///< The car's depth in front of the camera.

protected:
    virtual void SetInRange(bool isInRange) = 0;

private:
    void TakePlace(int sibling, float scaleRatio, int& farCount);

    Vector3 _velocity;
};

/// The first seven characters and "..." of a name that is longer, safe to show as rich text.
std::string ShortCarName(const std::string& name);

}  // namespace race
