#include "menu/stand/cameras/update_car_garage_position.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace menu {

DESCRIBE(UpdateCarGaragePosition, FIELD(targetX), FIELD(deltaAngle));

void UpdateCarGaragePosition::WhenCreated() {
    _originalPosition = GetTransform()->Position();
}

void UpdateCarGaragePosition::EachFrame() {
    constexpr float Angles[]{150, 330};
    const float yaw = GetTransform()->LocalEulerAngles().y;
    const float off = std::min(std::abs(yaw - Angles[0]), std::abs(yaw - Angles[1]));
    const float offset = targetX * (1 - Math::Clamp01(off / deltaAngle));
    GetTransform()->SetPosition(_originalPosition + offset * GetTransform()->Parent()->Right());
}

}  // namespace menu
