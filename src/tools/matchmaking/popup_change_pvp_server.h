#pragma once

#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/input_field.h"
#include "engine/tasks/task.h"
#include "tools/layer.h"
#include "ui/layers/layer_base.h"

namespace tools {

/// Chooses the matchmaker and the region of the match servers for this run. What a list offers counts at once; an
/// address that is typed in counts, and the matchmaker is left, only with the OK button.
class PopupChangePvPServer : public LayerBase {
public:
    DESCRIBED(PopupChangePvPServer);

    void SetupData();

private:
    enum class ServerType { Release, Develop, Custom };

    void WhenCreated() override;

    void OnDropdownValueChanged(int index);
    void OnDropdownAllocatorValueChanged(int index);
    void HidePopup();
    void ChangeAddress();
    void ShowAddressField();

    Weak<Dropdown> _dropdown;           ///< In the order of `ServerType`.
    Weak<Dropdown> _dropdownAllocator;  ///< In the order of `MultiplayerServer`.
    Weak<InputField> _customAddressInputField;
    bool _hasChanged = false;
};

Task<> ShowPopupChangePvPServer();

}  // namespace tools
