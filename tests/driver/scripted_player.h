#pragma once

#include <optional>
#include <vector>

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
    /// Notes what lies ahead, wherever it is across the road.
    void LookAhead(const BaseCarController& car);
    /// How much it would like to be at that offset.
    float Appeal(const BaseCarController& car, float offset) const;

    struct Sight {
        float Centre;
        float HalfWidth;
        float Appeal;
    };

    std::vector<Sight> _sights;
    std::optional<Vector2> _finger;
    float _untilNextLook = 0;
    float _itemHeldFor = 0;
};

}  // namespace driver
