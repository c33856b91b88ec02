#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/pools/mono_pool.h"

namespace menu {

struct TorvicDropdownElementData {
    int Index = 0;  ///< Names the option.
    std::string Label;
};

/// One option in an open list.
class TorvicDropdownElement : public Component {
public:
    DESCRIBED(TorvicDropdownElement);

    void SetupData(const TorvicDropdownElementData& data);
    void SetIsOnWithoutNotify(bool isOn);

    const TorvicDropdownElementData& Data() const { return _data; }
    Weak<engine::Toggle> Toggle() const { return toggle; }

    Action<Weak<TorvicDropdownElement>> OnSelected;
    Event<> OnActive;
    Event<> OnDeactive;

private:
    void OnValueChanged(bool isOn);

    Weak<engine::Toggle> toggle;
    Weak<Text> labelTxt;
    TorvicDropdownElementData _data;
};

/// A list that opens below its button and leaves out the option that is chosen. Unlike the engine's, its rows can be
/// dressed by the screen, with badges for instance.
class TorvicDropdown : public Component {
public:
    DESCRIBED(TorvicDropdown);

    /// Without a choice, or with `reloadData`, the first option becomes the chosen one if the group needs one.
    void SetupOptions(List<TorvicDropdownElementData> datas, bool reloadData);
    void ClearOptions();
    /// The screen's listener is not called.
    void SelectItem(int index);
    void ReloadData() { SetupOptions(_dropdownData, false); }
    /// Runs before the label changes.
    void SetListener(Action<Weak<TorvicDropdownElement>> onItemSelected) {
        _onItemSelected = std::move(onItemSelected);
    }
    void RegisterOnSetupCompletedCallback(Action<> callback) { _onSetUpComplete = std::move(callback); }

    std::optional<TorvicDropdownElementData> SelectedItemData() const { return _selected; }
    /// The rows that have been handed out, the hidden one of the chosen option included.
    List<Weak<TorvicDropdownElement>> Rows() const { return _rows.Data(); }

private:
    void WhenCreated() override;

    void OpenOrClose();
    void Close();
    void Choose(Weak<TorvicDropdownElement> item);
    void OnSelectItem(Weak<TorvicDropdownElement> item);
    Task<> UpdateSize();

    Weak<Text> labelTxt;
    Weak<RectTransform> dropdownList;
    Weak<CanvasGroup> dropdownListCG;
    Weak<TorvicDropdownElement> itemPrefab;
    Weak<RectTransform> contentRect;
    Weak<ToggleGroup> toggleGroup;
    bool hideItemSelect = false;  ///< No row stays on.

    MonoPool<TorvicDropdownElement> _rows;
    List<TorvicDropdownElementData> _dropdownData = List<TorvicDropdownElementData>::New();
    std::optional<TorvicDropdownElementData> _selected;
    Action<Weak<TorvicDropdownElement>> _onItemSelected;
    Action<> _onSetUpComplete;
};

}  // namespace menu
