#include "engine/gui/controls/dropdown.h"

#include <algorithm>
#include <utility>

#include "engine/core/describe.h"
#include "engine/gui/canvas.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/scene/instantiate.h"

namespace engine {

DESCRIBE(Dropdown, FIELD(_options), FIELD(_value), FIELD(_caption), FIELD(_list), FIELD(_item), FIELD(OnOpened),
         FIELD(OnValueChanged), METHOD(SetValue), METHOD(Close));

namespace {

constexpr int OpenListOrder = 30'900;  // Above every screen and the testers' panel, and below the system's cards.
/// Beyond any screen, wherever the dropdown is.
constexpr float BlockerReach = 100'000;

void LiftAboveScreens(Weak<SceneObject> object, int order) {
    const auto canvas = object->FindOrAdd<Canvas>();
    canvas->SetOverridesSorting(true);
    canvas->SetSortingOrder(order);
}

}  // namespace

void Dropdown::SetOptions(std::vector<std::string> options) {
    Close();
    _options = std::move(options);
    SetValueWithoutNotify(_value);
}

void Dropdown::AddOption(std::string option) {
    _options.push_back(std::move(option));
    SetValueWithoutNotify(_value);
}

void Dropdown::SetValue(int value) {
    const int before = _value;
    SetValueWithoutNotify(value);
    if (_value != before) OnValueChanged.Raise(_value);
}

void Dropdown::SetValueWithoutNotify(int value) {
    _value = std::max(0, std::min(value, static_cast<int>(_options.size()) - 1));
    _caption->SetText(_options.empty() ? "" : _options[_value]);
}

void Dropdown::Open() {
    if (IsOpen() || _options.empty()) return;

    AddBlocker();
    for (int index = 0; index < std::ssize(_options); ++index) AddRow(index);
    LiftAboveScreens(_list->GetObject(), OpenListOrder);
    _list->GetObject()->SetActive(true);
    OnOpened.Raise();
}

void Dropdown::Close() {
    _rows.push_back(std::exchange(_blocker, nullptr));
    for (const auto& object : std::exchange(_rows, {})) {
        if (!object) continue;
        object->SetActive(false);
        Destroy(object);
    }
    if (_list) _list->GetObject()->SetActive(false);
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (AcceptsInput()) IsOpen() ? Close() : Open();
}

void Dropdown::WhenEnabled() {
    Control::WhenEnabled();
    SetValueWithoutNotify(_value);
}

void Dropdown::WhenDisabled() {
    Control::WhenDisabled();
    Close();
}

void Dropdown::AddBlocker() {
    _blocker = RectTransform::Create("Blocker", this)->GetObject();
    _blocker->Add<LayoutElement>()->SetIgnoresLayout(true);
    _blocker->Add<TouchArea>()->SetTouchPadding({-BlockerReach, -BlockerReach, -BlockerReach, -BlockerReach});
    _blocker->Add<Button>()->OnClick += Bind(this, &Dropdown::Close);
    LiftAboveScreens(_blocker, OpenListOrder - 1);
}

void Dropdown::AddRow(int index) {
    const auto row = Instantiate(_item, _item->GetObject()->Parent());
    row->SetName(fmt::format("Option{}", index));
    row->FindInChildren<Text>(Inactive::Include)->SetText(_options[index]);
    if (const auto mark = row->FindDescendant("OnMark")) mark->SetActive(index == _value);
    row->OnClick += Bind(this, [this, index] {
        Close();
        SetValue(index);
    });
    row->GetObject()->SetActive(true);
    _rows.push_back(row->GetObject());
}

}  // namespace engine
