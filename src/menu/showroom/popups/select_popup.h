#pragma once

#include <vector>

#include "data/records/enums/social_enums.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// What can be done with the player of a row. The lists wire its buttons.
class ShowRoom_SelectPopup : public Component {
public:
    DESCRIBED(ShowRoom_SelectPopup);

    void SetPlayerName(const std::string& playerName);
    void SetFriendStatus(FriendStatus status);

    Weak<Button> ViewProfile;
    Weak<Button> EnterShowRoom;
    Weak<Button> AddFriend;

private:
    std::vector<Weak<SceneObject>>
        _friendStatus;  ///< Marks for no friend, for one who has been asked, and for a friend.
    Weak<Text> _playerName;
};

}  // namespace menu
