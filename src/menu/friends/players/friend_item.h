#pragma once

#include <vector>

#include "data/records/rank/leaderboard.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/friends/players/friend_face.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

enum class FriendButtonType { AddFriend, UnBlock, Accept, Decline, Chat, Pendding, None };
DESCRIBED_ENUM(FriendButtonType);

/// How one kind of button looks.
struct FriendButtonData {
    DESCRIBED(FriendButtonData);

    FriendButtonType type{};
    Weak<Sprite> Icon;
    Weak<Sprite> Background;
};

/// A button beside a player in a list, with the red dots for a request and for unread messages.
class FriendButtonTag : public Component {
public:
    DESCRIBED(FriendButtonTag);

    void InitButton(const FriendButtonData& data, Action<> onClick, FriendButtonType friendButtonType,
                    Shared<data::PlayerInfoLeaderboard> playerInfoLeaderboard);
    FriendButtonType Type() const { return type; }
    engine::Button& Button() const { return *button; }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void InitializeNotificationState();
    void ShowDot();

    Weak<Image> background;
    Weak<Image> icon;
    Weak<engine::Button> button;
    Weak<NotificationNode> privateChatNotificationNode;
    Weak<NotificationNode> requestNotificationNode;  ///< Counts for the dots above it, and is never drawn.
    FriendButtonType type{};
    Shared<data::PlayerInfoLeaderboard> playerInfoLeaderboard;
};

/// A player in a list, with the buttons that suit what the two are to each other. It follows every change of that.
class FriendItem : public Component {
public:
    DESCRIBED(FriendItem);

    /// With `isShowPopupListButton` a tap on the row offers more to do. Throws for a state that has no buttons.
    void InitItem(Shared<data::PlayerInfoLeaderboard> playerInfoLeaderboard, bool isShowPopupListButton,
                  bool isTabSearch);

    const Shared<data::PlayerInfoLeaderboard>& Player() const { return PlayerInfoLeaderboard; }
    /// Absent unless such a button is in view.
    Weak<FriendButtonTag> FindButton(FriendButtonType type) const;

private:
    using ButtonTypes = std::vector<FriendButtonType>;

    void WhenCreated() override;
    void WhenDisabled() override { _friendItemButton->OnClick.RemoveAll(); }
    void WhenDestroyed() override;

    void ShowStatus();
    ButtonTypes ButtonsOf(FriendStatus state) const;
    void ConfigureButton(FriendButtonType type);
    void Click(FriendButtonType type);
    void OnChatClick();
    Task<> OnFriendButtonItemClick();

    void UpdateSingleFriendStatus(String accountID, FriendStatus friendStatus);

    Weak<FriendFace> _face;
    Weak<Text> _status;
    Weak<Image> _statusIcon;
    Weak<Sprite> _statusIconOnline;
    Weak<Sprite> _statusIconOffline;
    std::vector<FriendButtonData> buttonDatas;
    Weak<FriendButtonTag> _buttonSource;
    Weak<SceneMember> _listButtonParent;
    Weak<engine::Button> _friendItemButton;

    std::vector<Weak<FriendButtonTag>> ButtonPool;
    Shared<data::PlayerInfoLeaderboard> PlayerInfoLeaderboard;
    bool isTabSearch = false;
};

}  // namespace menu
