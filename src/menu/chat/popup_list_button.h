#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/list_button_data.h"
#include "menu/shared/players/tap_popup.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// What can be done about a player who has been tapped in a list: see their profile, and block them or end that.
class PopupListButton : public LayerBase {
public:
    DESCRIBED(PopupListButton);

    void SetupData(const ListButtonData& data);

private:
    void OnClickProfile();
    void OnClickBlock();
    void OnClickUnBlock();
    void OnCloseButtonClick();
    /// For a tap that began in a chat.
    void Track(std::string_view action) const;

    Weak<Text> _playerName;
    Weak<Button> _profileButton;
    Weak<Button> _blockButton;
    Weak<Button> _unBlockButton;
    Weak<TapPopup> _place;
    ListButtonData _data;
};

}  // namespace menu
