#pragma once

#include "engine/gui/controls/input_field.h"
#include "engine/gui/text/text.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Over the room: its owner gives it another name.
class PopupChangeRoomName : public Component {
public:
    DESCRIBED(PopupChangeRoomName);

    void BeginEditRoomName(const String& oldName);

private:
    void ApplyRoomName();
    void ShowLength(const std::string& text);
    void Hide() { GetObject()->SetActive(false); }

    Weak<InputField> inputRoomNameField;
    Weak<Text> textCount;
    int longestName = 20;
    std::string _oldRoomName;
};

/// The same as a popup of its own.
class LobbyRoomChangeNameLayer : public LayerBase {
public:
    DESCRIBED(LobbyRoomChangeNameLayer);

private:
    void ChangeName();

    Weak<InputField> _nameInputField;
};

}  // namespace menu
