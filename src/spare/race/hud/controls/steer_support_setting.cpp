/*
 * Links four text fields to the steering support of the current car. Enabling fills the fields
 * from the script, and each edit sends all four back through Sync.
 */
#include "spare/race/hud/controls/steer_support_setting.h"

#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/driving/steer_support.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(SteerSupportSetting, FIELD(_sampleDistance), FIELD(_steerRangeY), FIELD(_angelRangeX), FIELD(_angelRangeY));

void SteerSupportSetting::Sync() {
    if (!IsActiveAndEnabled()) return;
    const auto numberIn = [](Weak<InputField> field) { return ParseNumber<float>(field->GetText()); };

    // Text that is no number, such as a field just emptied, leaves the old value in place.
    if (const auto distance = numberIn(_sampleDistance)) _script->SampleDistance = *distance;
    // Only the upper entry can be edited; the first is set to 1.
    if (const auto weight = numberIn(_steerRangeY)) _script->SteerSupportRange = {1, *weight};
    const auto low = numberIn(_angelRangeX);
    const auto high = numberIn(_angelRangeY);
    // The range changes only when both ends can be read.
    if (low && high) _script->AngleRange = {*low, *high};
}

void SteerSupportSetting::WhenCreated() {
    // The script is looked up once, so the current car must exist by now.
    _script = Player::CurrentCar()->FindInChildren<VehicleSteerSupport>();
    for (const auto& field : {_sampleDistance, _steerRangeY, _angelRangeX, _angelRangeY})
        field->OnValueChanged += Bind(this, &SteerSupportSetting::Sync);
}

void SteerSupportSetting::WhenEnabled() {
    const auto show = [](Weak<InputField> field, float value) {
        // A notification here would run Sync while later fields still hold old text, and write
        // that into the script.
        field->SetTextWithoutNotify(Format("{0:0.0}", value));
    };
    show(_sampleDistance, _script->SampleDistance);
    show(_steerRangeY, _script->SteerSupportRange.y);
    show(_angelRangeX, _script->AngleRange.x);
    show(_angelRangeY, _script->AngleRange.y);
}

}  // namespace race
