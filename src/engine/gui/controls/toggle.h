#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/gui/controls/control.h"

namespace engine {

class ToggleGroup;

/// A switch, a check box or a tab.
class Toggle : public Control, public IClickHandler {
public:
    DESCRIBED(Toggle);

    bool IsOn() const { return _isOn; }
    /// Notifies only on a change. The group's other toggle goes off first.
    void SetIsOn(bool isOn) { Change(isOn, true); }
    /// Neither this toggle nor the group's other one notifies.
    void SetIsOnWithoutNotify(bool isOn) { Change(isOn, false); }

    /// A toggle that names none joins the group on its parent, if there is one.
    Weak<ToggleGroup> Group() const { return _group; }
    void SetGroup(Weak<ToggleGroup> group);

    void OnPointerClick(const PointerEvent& event) override;

    Event<bool> OnValueChanged;
    Event<bool> OnChangedSilently;  ///< In its place, for what only shows the toggle's state.

private:
    void WhenEnabled() override;
    void Change(bool isOn, bool notify);
    void ShowMarks() const;

    bool _isOn = false;
    Weak<ToggleGroup> _group;
    Weak<SceneObject> _onMark;   ///< Active while it is on.
    Weak<SceneObject> _offMark;  ///< Active while it is off.
};

/// Keeps at most one of its toggles on.
class ToggleGroup : public Component {
public:
    DESCRIBED(ToggleGroup);

    /// Whether a tap may switch off the toggle that is on. Code always may.
    bool AllowsSwitchOff() const { return _allowSwitchOff; }
    void SetAllowsSwitchOff(bool allows) { _allowSwitchOff = allows; }

    /// Those that have been enabled at some time, in that order.
    std::vector<Weak<Toggle>> Toggles() const;
    /// Absent when none is on.
    Weak<Toggle> ActiveToggle() const;
    void SetAllOff(bool notify = true) { SwitchOffOthers(nullptr, notify); }

private:
    friend class Toggle;

    void Join(Weak<Toggle> toggle);
    void SwitchOffOthers(Weak<Toggle> spared, bool notify) const;

    bool _allowSwitchOff = false;
    std::vector<Weak<Toggle>> _members;
};

}  // namespace engine
