/*
 * Keeps a switch, its two marks and its group in agreement. State changes go through Change, which
 * stores the state, shows the marks, lets the group switch off the others and raises one event
 * last. The group uses the toggles' own setters, so Change runs nested for each toggle that goes
 * off; switching off never calls the group again.
 */
#include "engine/gui/controls/toggle.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Toggle, FIELD(_isOn), FIELD(_group).Optional(), FIELD(_onMark).Optional(), FIELD(_offMark).Optional(),
         FIELD(OnValueChanged), METHOD(SetIsOn), METHOD(SetIsOnWithoutNotify));
DESCRIBE(ToggleGroup, FIELD(_allowSwitchOff));

void Toggle::SetGroup(Weak<ToggleGroup> group) {
    _group = group;
    if (!_group) return;

    _group->Join(this);
    if (_isOn && IsActiveAndEnabled()) _group->SwitchOffOthers(this, true);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    // A disabled group imposes nothing, so its toggles can then be tapped off.
    const bool mustStayOn = _isOn && _group && _group->IsEnabled() && !_group->AllowsSwitchOff();
    if (AcceptsInput() && !mustStayOn) SetIsOn(!_isOn);
}

void Toggle::WhenEnabled() {
    Control::WhenEnabled();
    ShowMarks();

    const auto parent = GetObject()->Parent();
    // Called even when a group is already named, because a reference that was loaded into the
    // field has not joined yet.
    SetGroup(_group || !parent ? _group : parent->Find<ToggleGroup>());
}

void Toggle::Change(bool isOn, bool notify) {
    // The state is stored before anything else runs, so listeners read the new one, and setting it
    // again from a listener ends here.
    if (std::exchange(_isOn, isOn) == isOn) return;

    ShowMarks();
    if (isOn && _group) _group->SwitchOffOthers(this, notify);
    // A listener of the other toggle may have changed this one again, and has then told everyone.
    if (IsAlive() && _isOn == isOn) (notify ? OnValueChanged : OnChangedSilently).Raise(isOn);
}

void Toggle::ShowMarks() const {
    if (_onMark) _onMark->SetActive(_isOn);
    if (_offMark) _offMark->SetActive(!_isOn);
}

std::vector<Weak<Toggle>> ToggleGroup::Toggles() const {
    std::vector<Weak<Toggle>> toggles;
    // Toggles that were destroyed or moved to another group stay in the list until the next Join,
    // so they are left out here.
    std::ranges::copy_if(_members, std::back_inserter(toggles),
                         [this](const auto& each) { return each && each->Group() == this; });
    return toggles;
}

Weak<Toggle> ToggleGroup::ActiveToggle() const {
    for (const auto& toggle : Toggles()) {
        if (toggle->IsOn()) return toggle;
    }
    return nullptr;
}

void ToggleGroup::Join(Weak<Toggle> toggle) {
    // Drops stale members first. A toggle that is enabled again is found in the list and keeps its
    // place.
    _members = Toggles();
    if (std::ranges::count(_members, toggle) == 0) _members.push_back(toggle);
}

void ToggleGroup::SwitchOffOthers(Weak<Toggle> spared, bool notify) const {
    if (!IsEnabled()) return;

    // The loop runs over a copy, since listeners may make toggles join. They may also destroy a
    // toggle, or switch off the spared one, after which the others need not yield; hence the
    // checks in each round.
    for (const auto& toggle : Toggles()) {
        if (spared && !spared->IsOn()) return;
        if (toggle && toggle != spared) notify ? toggle->SetIsOn(false) : toggle->SetIsOnWithoutNotify(false);
    }
}

}  // namespace engine
