#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"

namespace engine {

/// Shows one of several texts, and on a tap a list of them all, above everything else.
class Dropdown : public Control, public IClickHandler {
public:
    DESCRIBED(Dropdown);

    const std::vector<std::string>& Options() const { return _options; }
    /// The value is kept as far as the new options allow, and nobody is notified.
    void SetOptions(std::vector<std::string> options);
    void AddOption(std::string option);
    void ClearOptions() { SetOptions({}); }

    /// The place of the chosen option; 0 when there are none.
    int Value() const { return _value; }
    /// Clamped to the options. Notifies only on a change.
    void SetValue(int value);
    void SetValueWithoutNotify(int value);

    bool IsOpen() const { return static_cast<bool>(_blocker); }
    void Open();
    void Close();

    void OnPointerClick(const PointerEvent& event) override;

    Event<> OnOpened;
    Event<int> OnValueChanged;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void AddBlocker();
    void AddRow(int index);

    std::vector<std::string> _options;
    int _value = 0;
    Weak<Text> _caption;
    Weak<RectTransform> _list;  ///< Active while it is open.
    Weak<Button> _item;         ///< An inactive row within the list, with a text and perhaps a child named "OnMark".

    Weak<SceneObject> _blocker;
    std::vector<Weak<SceneObject>> _rows;
};

}  // namespace engine
