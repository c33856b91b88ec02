#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "menu/profile/profile_header.h"
#include "menu/profile/profile_panels.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A player's profile: the user's own, which can be changed, or another's, with what can be done about the friendship.
class ProfileLayer : public LayerBase {
public:
    DESCRIBED(ProfileLayer);

    void SetupData(Shared<UserProfileData> profile, Shared<GetOtherProfileResponseData> otherProfile);
    const Shared<UserProfileData>& ProfileUserData() const { return _profile; }

    /// The account whose showroom the player may visit from here; empty for none.
    Event<String> OnOfferShowRoom;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Shows the buttons that suit what the two are to each other by now.
    Task<> UpdateFriendState();
    void ShowFriendButtons(std::optional<FriendStatus> status);
    void FollowFriendStatus(String accountId, FriendStatus status);
    void FollowFriendList(List<FriendStatus>) { UpdateFriendState(); }
    void FollowName(String accountId, String name);

    Task<> HandlClickAddFriendButton();
    Task<> HandleClickCancelAddFriendButton();
    Task<> HandleClickUnfriendButton();
    void HandleClickBlockButton();
    void HandleClickUnBlockButton();
    /// Closes the profile of somebody who blocks the player, or the other way round.
    Task<bool> CloseIfBlocked();

    void OnClickProfileMainAvatar();
    void HandleCloseButtonClicked();

    Weak<ProfileHeaderController> _mainHeaderController;
    Weak<Button> _avatarButton;  ///< Leads to what the player can put on.
    Weak<ProfileGarageSortTogglesController> _sortTogglesController;
    Weak<ProfileRankPanelController> _rankPanelController;
    Weak<ProfileAchievementPanelController> _achievementPanelController;
    Weak<SceneObject> addFriendButton;
    Weak<SceneObject> acceptFriendButton;  ///< The same, for a player who has asked already.
    Weak<SceneObject> cancelAddFriendButton;
    Weak<SceneObject> unfriendButton;
    Weak<SceneObject> blockButton;
    Weak<SceneObject> unBlockButton;
    Weak<SceneObject> _friendButtons;
    Weak<ScrollView> _scrollRectSection;

    Shared<UserProfileData> _profile;
};

}  // namespace menu
