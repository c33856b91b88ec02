#pragma once

#include "engine/gui/controls/input_field.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The box in which the player gives a car a name of its own, from letters, digits, dots, underscores and hyphens.
class PopupChangeCarName : public Component {
public:
    DESCRIBED(PopupChangeCarName);

    void BeginEditCarName(String carInstanceId, String oldName);

private:
    Task<> ApplyCarName();
    /// Takes out what a name may not have.
    void OnValidateInputField();
    void Hide() { GetObject()->SetActive(false); }

    Weak<InputField> carNameInputField;
    String _carInstanceId;
    String _oldCarName;
};

}  // namespace menu
