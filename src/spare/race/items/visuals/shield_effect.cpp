#include "spare/race/items/visuals/shield_effect.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/item_tuning.h"

namespace race {

DESCRIBE(ShieldEffect);

void ShieldEffect::ActiveShield(Weak<ShieldAttachment>) {
    constexpr float Pace = 2;
    if (_shieldObj) return;
    const auto& data = _controller->Data();
    _shieldObj = CarShieldEffect::Raise(data.GetValue(BlackboardKeys::ShieldVisualAttributes).ShieldEffect,
                                        _controller->BodyTrans);
    if (!_shieldObj) return;
    _shieldObj->SpeedChangValue = Pace;
    _shieldObj->SetupScaleEffect(data.TryGetValue(BlackboardKeys::CarShieldScale).value_or(Vectors::One));
}

void ShieldEffect::DestroyShield() {
    if (const auto bubble = std::exchange(_shieldObj, nullptr)) bubble->DeactiveShield();
}

void ShieldEffect::WhenStarted() {
    if (_controller->Data().GetValue(BlackboardKeys::ShieldTransform)) return;
    Log::Warning("Vehicle doesn't have shield mesh");
    SetEnabled(false);
}

void ShieldEffect::Listen(CarEvents& car) {
    On(car.OnActiveShield, &ShieldEffect::ActiveShield);
    On(car.OnDestroyShield, &ShieldEffect::DestroyShield);
    On(car.OnShieldDisable, &ShieldEffect::DestroyShield);
}

}  // namespace race
