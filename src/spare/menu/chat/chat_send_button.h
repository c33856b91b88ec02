#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "menu/layer.h"

namespace menu {

/// Sends a line to the world or to the player's country from a screen that shows no chat.
class ChatSendButton : public Component {
public:
    DESCRIBED(ChatSendButton);

private:
    void WhenCreated() override;
    void SendButtonClick();

    Weak<InputField> inputField;
    Weak<Toggle> toggleGlobal;  ///< On for the world.
    Weak<Button> _button;
};

}  // namespace menu
