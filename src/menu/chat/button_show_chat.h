#pragma once

#include "engine/scene/component.h"
#include "menu/chat/open.h"

namespace menu {

/// Opens the chat. It lies on a button that a `LockTab` shows as locked until the feature opens.
class ButtonShowChat : public Component {
public:
    DESCRIBED(ButtonShowChat);

private:
    void OnMoreButtonClick();

    std::vector<ChatPanelType> chatPanelTypes;  ///< Beside the country's and the world's.
    bool fakeOpenChat = false;                  ///< Opens it even while it is locked.
};

}  // namespace menu
