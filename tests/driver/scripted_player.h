#pragma once

#include <optional>

#include "app/layer.h"
#include "engine/scene/component.h"
#include "race/vehicle/base_car_controller.h"

namespace driver {

using namespace app;

/// Plays a race as an attentive beginner would, by touch: steers for pickups and around what is in
/// the way, and spends nitro and items soon after it gets them. It misses the start rev and has no skill.
class ScriptedPlayer : public Component {
public:
    /// For the race that has been entered.
    static void Join() { SceneObject::Create("ScriptedPlayer")->Add<ScriptedPlayer>(); }

private:
    void EachFrame() override;
    /// By that much of the full input. A finger that is not down yet only comes down.
    void Steer(float change);
    void DoubleTap();
    void PutFingerDown();
    /// How much it would like to be at that offset.
    static float Appeal(const BaseCarController& car, float offset);

    std::optional<Vector2> _finger;
    float _untilNextLook = 0;
    float _itemHeldFor = 0;
};

}  // namespace driver
