/*
 * Gives actions access to the car and its target offset, holds them back for a while, and scores
 * those that are built from considerations.
 */
#include "race/bots/brain/utility_action.h"

#include "engine/core/frame_time.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

BaseCarController& UtilityDependant::Car() const {
    return *_brain->Target();
}

void UtilityDependant::GlideTo(float offset, float rate) const {
    _brain->TargetOffset = Math::Lerp(_brain->TargetOffset, offset, rate * Time::Delta());
}

bool WarmUp::IsOver() {
    constexpr float Seconds = 2;
    if (_elapsed >= Seconds) return true;

    _elapsed += Time::Delta();
    return false;
}

float UtilityAction::CalculateScore() {
    // NaN loses every comparison, so the brain never picks an action without considerations.
    if (_considerations.empty()) return std::numeric_limits<float>::quiet_NaN();

    float product = 1;
    for (const auto& consideration : _considerations) {
        product *= consideration();
        if (product == 0) return 0;
    }
    // Two factors of 0.5 give 0.25 + 0.25 * 0.75 * 0.5, about 0.34, while a single factor keeps
    // its value.
    return product + product * (1 - product) * (1 - 1 / static_cast<float>(_considerations.size()));
}

}  // namespace race
