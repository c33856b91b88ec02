#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/list_button_data.h"
#include "menu/shared/players/tap_popup.h"
#include "ui/layers/layer_base.h"
#include "ui/setters/state_effectors.h"

namespace menu {

/// What a room's owner can do about somebody who has written in its chat: invite them back, see their profile, block.
class PopupMultiPlayChatAction : public LayerBase {
public:
    DESCRIBED(PopupMultiPlayChatAction);

    void Init(ListButtonData data);

private:
    void OnClickToInvite();
    void OnClickProfile();
    void OnClickBlock();
    void OnClickUnBlock();
    void OnCloseButtonClick();

    Weak<Text> _playerName;
    Weak<Button> profileButton;
    Weak<Button> blockButton;
    Weak<Button> unblockButton;
    Weak<ImageEffectorList> inviteButtonLook;  ///< 0 while the player can be invited, 1 otherwise.
    Weak<TapPopup> place;
    ListButtonData _data;
};

}  // namespace menu
