/*
 * Stores what sliders report in the preferences, and switches the frame counter's object on and
 * off. Each slider method writes its own key and then shows the value through `SetValueInternal`.
 */
#include "tools/prototypes/tuning.h"

#include <fmt/core.h>

#include "common/components/hierarchy.h"
#include "engine/core/build_kind.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"

namespace tools {

DESCRIBE(SliderDisplay, FIELD(_text), METHOD(SetMaxSteeringAngle), METHOD(SetSteeringSpeed), METHOD(SetMaxDelaySnap));
DESCRIBE(RuntimeDebugToggle, FIELD(showInfo), FIELD(fpsCounter).Optional(), METHOD(Flip));

void SliderDisplay::SetMaxSteeringAngle(float value) {
    Preferences::SetFloat("maxSteeringAngle", value);
    SetValueInternal(value);
}

void SliderDisplay::SetSteeringSpeed(float value) {
    Preferences::SetFloat("steeringSpeed", value);
    SetValueInternal(value);
}

void SliderDisplay::SetMaxDelaySnap(float value) {
    // The cast cuts off the fraction: 3.9 is stored as 3. The label gets the whole number too, so
    // it shows 3.00, the value that is really kept.
    const int whole = static_cast<int>(value);
    Preferences::SetInt("PredictorSize", whole);
    SetValueInternal(static_cast<float>(whole));
}

void SliderDisplay::SetValueInternal(float value) {
    _text->SetText(fmt::format("{:.2f}", value));
}

void RuntimeDebugToggle::WhenStarted() {
    Log::Info(IsDeveloperBuild ? "This is a developer build!" : "This is not a developer build!");
    // Brings the counter in line with `showInfo` from the start, so that the first `Flip` changes
    // what is seen. The field is optional and may be empty here.
    common::Helper::SetActive(fpsCounter, showInfo);
}

void RuntimeDebugToggle::Flip() {
    showInfo = !showInfo;
    common::Helper::SetActive(fpsCounter, showInfo);
}

}  // namespace tools
