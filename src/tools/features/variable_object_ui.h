#pragma once

#include <string>

#include "common/variables/variable_object.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

/// A control for one of the game's variables. It shows what others write there, too.
class VariableObjectUI : public Component {
public:
    DESCRIBED(VariableObjectUI);

protected:
    template <class T>
    void Init(const VariableObject<T>& variable) {
        Label->SetText(variable.Name());
        Description->SetText(variable.DeveloperDescription);
    }

    Weak<Text> Label;
    Weak<Text> Description;
};

class BooleanVariableUI : public VariableObjectUI {
public:
    DESCRIBED(BooleanVariableUI);

    void Init(Weak<BooleanVariable> feature);

private:
    void WhenStarted() override;
    void EachFrame() override;

    void SyncWithVariableObject();
    void ChangeVariableObject(bool value);

    Weak<BooleanVariable> _variableObject;
    Weak<Toggle> _toggle;
    bool _cachedValue = false;
};

/// A slider if the variable's description begins with a range, as in "[0, 100] Metres", and a field otherwise.
class FloatVariableUI : public VariableObjectUI {
public:
    DESCRIBED(FloatVariableUI);

    void Init(Weak<FloatVariable> feature);

private:
    void WhenStarted() override;
    void EachFrame() override;

    void ChooseControl();
    void SyncWithVariableObject();
    void ChangeSlider(float value);
    void ChangeInput(const std::string& rawValue);

    Weak<FloatVariable> _variableObject;
    Weak<Slider> _slider;
    Weak<Text> _sliderMinValue;
    Weak<Text> _sliderMaxValue;
    Weak<Text> _value;
    Weak<InputField> _input;
    float _cachedValue = 0;
};

}  // namespace tools
