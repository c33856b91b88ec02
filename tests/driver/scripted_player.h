#pragma once

#include <optional>
#include <vector>

#include "app/layer.h"
#include "engine/scene/component.h"
#include "race/vehicle/base_car_controller.h"

namespace driver {

using namespace app;

/// Plays a race by touch: steers for pickups and around what is in the way, and spends nitro and items soon after it
/// gets them. An attentive beginner misses the start rev and uses no skill. An expert does both, looks further ahead
/// and reacts sooner.
class ScriptedPlayer : public Component {
public:
    /// For the race that has been entered.
    static void Join(bool isExpert = false);

private:
    void EachFrame() override;
    void Rev(const BaseCarController& car);
    void PressButton(std::string_view name);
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

    bool _isExpert = false;
    float _reactionSeconds = 0.3f;
    float _sightMetres = 60;

    std::vector<Sight> _sights;
    std::optional<Vector2> _finger;
    float _untilNextLook = 0;
    float _itemHeldFor = 0;
};

}  // namespace driver
