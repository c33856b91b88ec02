#include "menu/shared/dropdown/torvic_dropdown.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "ui/basics/widget_tools.h"

namespace menu {

DESCRIBE(TorvicDropdownElement, FIELD(toggle), FIELD(labelTxt), FIELD(OnActive), FIELD(OnDeactive),
         METHOD(OnValueChanged));
DESCRIBE(TorvicDropdown, FIELD(labelTxt), FIELD(dropdownList), FIELD(dropdownListCG), FIELD(itemPrefab),
         FIELD(contentRect), FIELD(toggleGroup), FIELD(hideItemSelect), METHOD(OpenOrClose), METHOD(Close));

void TorvicDropdownElement::SetupData(const TorvicDropdownElementData& data) {
    _data = data;
    labelTxt->SetText(data.Label);
}

void TorvicDropdownElement::SetIsOnWithoutNotify(bool isOn) {
    toggle->SetIsOnWithoutNotify(isOn);
    (isOn ? OnActive : OnDeactive).Raise();
}

void TorvicDropdownElement::OnValueChanged(bool isOn) {
    (isOn ? OnActive : OnDeactive).Raise();
    if (isOn) OnSelected(this);
}

void TorvicDropdown::WhenCreated() {
    itemPrefab->GetObject()->SetActive(false);
    toggleGroup->SetAllowsSwitchOff(hideItemSelect);
    _rows = MonoPool<TorvicDropdownElement>(itemPrefab, contentRect);
    Close();
}

void TorvicDropdown::OpenOrClose() {
    TUtilitis::SetActive(dropdownListCG, dropdownListCG->Alpha() == 0);
}

void TorvicDropdown::Close() {
    TUtilitis::SetActive(dropdownListCG, false);
}

void TorvicDropdown::SetupOptions(List<TorvicDropdownElementData> datas, bool reloadData) {
    _dropdownData = datas.IsNull() ? List<TorvicDropdownElementData>::New() : datas;
    if ((!_selected || reloadData) && !toggleGroup->AllowsSwitchOff()) {
        _selected.reset();
        if (!_dropdownData.IsEmpty()) _selected = _dropdownData.First();
    }

    _rows.BeginSetup();
    for (const auto& data : _dropdownData) {
        const auto row = _rows.Get();
        row->SetupData(data);
        row->OnSelected = Bind(this, &TorvicDropdown::Choose);
        row->Toggle()->SetIsOnWithoutNotify(row->Toggle()->IsOn() && !hideItemSelect);
        row->GetObject()->SetActive(!_selected || _selected->Index != data.Index);
    }
    _rows.EndSetup();
    _onSetUpComplete();
    Close();
}

void TorvicDropdown::ClearOptions() {
    Close();
    _dropdownData = List<TorvicDropdownElementData>::New();
    _selected.reset();
}

void TorvicDropdown::SelectItem(int index) {
    Log::Info("Select item {}", index);
    Weak<TorvicDropdownElement> chosen;
    for (const auto& row : _rows.Data()) {
        row->SetIsOnWithoutNotify(row->Data().Index == index);
        if (row->Data().Index == index) chosen = row;
    }
    if (chosen) OnSelectItem(chosen);
}

void TorvicDropdown::Choose(Weak<TorvicDropdownElement> item) {
    _onItemSelected(item);
    OnSelectItem(item);
}

void TorvicDropdown::OnSelectItem(Weak<TorvicDropdownElement> item) {
    _selected = item->Data();
    labelTxt->SetText(_selected->Label);
    SetupOptions(_dropdownData, false);
    UpdateSize();
}

/// The list shrinks to its rows, and never grows.
Task<> TorvicDropdown::UpdateSize() {
    co_await NextFrame(DestructionToken());
    dropdownList->SetSize({contentRect->Width(), std::min(contentRect->Height(), dropdownList->Height())});
}

}  // namespace menu
