#include "tools/features/variable_object_ui.h"

#include <optional>
#include <utility>

#include <fmt/core.h>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/math/scalar.h"
#include "engine/text/parse.h"

namespace tools {

DESCRIBE(VariableObjectUI, FIELD(Label), FIELD(Description));
DESCRIBE(BooleanVariableUI, FIELD(_variableObject).Optional(), FIELD(_toggle));
DESCRIBE(FloatVariableUI, FIELD(_variableObject).Optional(), FIELD(_slider), FIELD(_sliderMinValue),
         FIELD(_sliderMaxValue), FIELD(_value), FIELD(_input));

namespace {

std::string WithTwoDecimals(float value) {
    return fmt::format("{:.2f}", value);
}

/// Whole numbers without a sign, in this very form: "[0, 100]".
std::optional<std::pair<int, int>> RangeIn(std::string_view description) {
    const auto comma = description.find(", ");
    const auto end = description.find(']');
    if (!description.starts_with('[') || comma == std::string_view::npos || end == std::string_view::npos ||
        end < comma)
        return std::nullopt;
    const auto number = [](std::string_view digits) {
        const bool isPlain = digits.find_first_not_of("0123456789") == std::string_view::npos;
        return isPlain ? ParseNumber<int>(digits) : std::nullopt;
    };
    const auto least = number(description.substr(1, comma - 1));
    const auto most = number(description.substr(comma + 2, end - comma - 2));
    if (!least || !most) return std::nullopt;
    return std::pair(*least, *most);
}

void ReportMissingVariable() {
    Log::Error("Variable Object is null");
}

}  // namespace

void BooleanVariableUI::Init(Weak<BooleanVariable> feature) {
    if (!feature) return;
    VariableObjectUI::Init(*feature);
    _variableObject = feature;
    SyncWithVariableObject();
}

void BooleanVariableUI::WhenStarted() {
    Init(_variableObject);
    _toggle->OnValueChanged += Bind(this, &BooleanVariableUI::ChangeVariableObject);
}

void BooleanVariableUI::EachFrame() {
    if (!_variableObject || _variableObject->Value() == _cachedValue) return;
    _cachedValue = _variableObject->Value();
    SyncWithVariableObject();
}

void BooleanVariableUI::SyncWithVariableObject() {
    _toggle->SetIsOnWithoutNotify(_variableObject->Value());
}

void BooleanVariableUI::ChangeVariableObject(bool value) {
    if (!_variableObject) return ReportMissingVariable();
    _variableObject->SetValue(value);
}

void FloatVariableUI::Init(Weak<FloatVariable> feature) {
    if (!feature) return;
    VariableObjectUI::Init(*feature);
    _variableObject = feature;
    ChooseControl();
    SyncWithVariableObject();
}

void FloatVariableUI::ChooseControl() {
    const auto range = RangeIn(_variableObject->DeveloperDescription);
    _slider->GetObject()->SetActive(range.has_value());
    _input->GetObject()->SetActive(!range);
    if (!range) return;

    // A slider brings its value into a new range and says so, which must not reach the variable.
    const float value = _variableObject->Value();
    _slider->SetRange(static_cast<float>(range->first), static_cast<float>(range->second));
    _variableObject->SetValue(value);
    _value->SetText(WithTwoDecimals(value));
    _sliderMinValue->SetText(fmt::format("{}", range->first));
    _sliderMaxValue->SetText(fmt::format("{}", range->second));
}

void FloatVariableUI::WhenStarted() {
    Init(_variableObject);
    _slider->OnValueChanged += Bind(this, &FloatVariableUI::ChangeSlider);
    _input->OnValueChanged += Bind(this, &FloatVariableUI::ChangeInput);
    _input->OnEndEdit += Bind(this, [this](const std::string&) {
        if (_variableObject) SyncWithVariableObject();
    });
}

void FloatVariableUI::EachFrame() {
    if (!_variableObject || Math::Approximately(_variableObject->Value(), _cachedValue)) return;
    _cachedValue = _variableObject->Value();
    SyncWithVariableObject();
}

void FloatVariableUI::SyncWithVariableObject() {
    const float value = _variableObject->Value();
    _slider->SetValueWithoutNotify(value);
    _value->SetText(WithTwoDecimals(value));
    // Nobody could type a number that is rewritten after its first digit.
    if (!_input->IsEditing()) _input->SetTextWithoutNotify(WithTwoDecimals(value));
}

void FloatVariableUI::ChangeSlider(float value) {
    if (!_variableObject) return ReportMissingVariable();
    _variableObject->SetValue(value);
    _value->SetText(WithTwoDecimals(_variableObject->Value()));
}

void FloatVariableUI::ChangeInput(const std::string& rawValue) {
    if (!_variableObject) return ReportMissingVariable();
    if (const auto value = ParseNumber<float>(rawValue)) _variableObject->SetValue(*value);
}

}  // namespace tools
