#include "menu/profile/profile_layer.h"

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "menu/profile/open.h"
#include "menu/shared/players/blocking.h"
#include "menu/shared/players/friendship.h"
#include "net/store/account/player_lookups.h"
#include "net/store/social/friends.h"
#include "net/store/social/profile.h"
#include "services/analytics/analytics.h"
#include "services/events/friend_events.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ProfileLayer, FIELD(_mainHeaderController), FIELD(_avatarButton), FIELD(_sortTogglesController),
         FIELD(_rankPanelController), FIELD(_achievementPanelController), FIELD(addFriendButton),
         FIELD(acceptFriendButton), FIELD(cancelAddFriendButton), FIELD(unfriendButton), FIELD(blockButton),
         FIELD(unBlockButton), FIELD(_friendButtons), FIELD(_scrollRectSection), FIELD(OnOfferShowRoom),
         METHOD(HandlClickAddFriendButton), METHOD(HandleClickCancelAddFriendButton), METHOD(HandleClickUnfriendButton),
         METHOD(HandleClickBlockButton), METHOD(HandleClickUnBlockButton), METHOD(OnClickProfileMainAvatar),
         METHOD(HandleCloseButtonClicked));

void ProfileLayer::WhenCreated() {
    LayerBase::WhenCreated();
    DataManagerStatic::GetProfileResponse();  // The header reads it.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive() && _profile && _profile->IsPlayerProfile) SetupData(QuorUtils::GetPlayerProfileData(), {});
    });
}

void ProfileLayer::WhenEnabled() {
    EventManager::UpdateSingleFriendStatus += Bind(this, &ProfileLayer::FollowFriendStatus);
    EventManager::OnReloadFriendData += Bind(this, &ProfileLayer::FollowFriendList);
    EventManager::OnOtherNickNameChange += Bind(this, &ProfileLayer::FollowName);
}

void ProfileLayer::WhenDisabled() {
    EventManager::UpdateSingleFriendStatus -= Bind(this, &ProfileLayer::FollowFriendStatus);
    EventManager::OnReloadFriendData -= Bind(this, &ProfileLayer::FollowFriendList);
    EventManager::OnOtherNickNameChange -= Bind(this, &ProfileLayer::FollowName);
}

void ProfileLayer::SetupData(Shared<UserProfileData> profile, Shared<GetOtherProfileResponseData> otherProfile) {
    _profile = std::move(profile);
    _scrollRectSection->StopMovement();
    _scrollRectSection->SetNormalizedPosition({0, 1});
    ShowFriendButtons({});
    UpdateFriendState();
    _mainHeaderController->InitDataExternal(std::move(otherProfile));
    _avatarButton->SetInteractable(_profile->IsPlayerProfile);
    _sortTogglesController->InitExternal(_profile);
    _rankPanelController->InitAsyncExternal(*_profile);
    _achievementPanelController->InitAsyncExternal(*_profile);
}

Task<> ProfileLayer::UpdateFriendState() {
    const auto profile = _profile;
    if (!profile || profile->IsPlayerProfile) co_return;
    const auto status = co_await DataManagerStatic::GetFriendStatus(profile->AccountId);
    if (IsAlive() && profile == _profile) ShowFriendButtons(status);
}

void ProfileLayer::ShowFriendButtons(std::optional<FriendStatus> status) {
    const auto is = [&](FriendStatus wanted) { return status == wanted; };
    if (status) {
        _profile->FriendStatus = *status;
        _profile->IsBlocked = is(FriendStatus::Block);
    }
    _friendButtons->SetActive(status && !is(FriendStatus::Blocked));
    addFriendButton->SetActive(is(FriendStatus::None));
    acceptFriendButton->SetActive(is(FriendStatus::Request));
    cancelAddFriendButton->SetActive(is(FriendStatus::Pending));
    unfriendButton->SetActive(is(FriendStatus::Accept));
    unBlockButton->SetActive(is(FriendStatus::Block));
    blockButton->SetActive(!is(FriendStatus::Block));
    const bool mayVisit = status && !_profile->IsBlocked && !MultiplayData::CurrentLobbyRoomData();
    OnOfferShowRoom.Raise(mayVisit ? _profile->AccountId : String());
}

void ProfileLayer::FollowFriendStatus(String accountId, FriendStatus) {
    if (_profile && _profile->AccountId == accountId) UpdateFriendState();
}

void ProfileLayer::FollowName(String accountId, String name) {
    if (_profile && _profile->AccountId == accountId) _mainHeaderController->ShowName(name);
}

Task<bool> ProfileLayer::CloseIfBlocked() {
    const bool isBlocked = co_await Covered(FriendHelper::IsBlockedOrBlockingAsync(_profile->AccountId));
    if (isBlocked) CloseLayer(LayerType::ProfileLayer);
    co_return isBlocked;
}

Task<> ProfileLayer::HandlClickAddFriendButton() {
    const auto id = _profile->AccountId;
    if (!co_await CloseIfBlocked()) AddFriend(id);
}

Task<> ProfileLayer::HandleClickCancelAddFriendButton() {
    const auto id = _profile->AccountId;
    if (!co_await CloseIfBlocked()) CancelFriendRequest(id);
}

Task<> ProfileLayer::HandleClickUnfriendButton() {
    const auto id = _profile->AccountId;
    if (co_await CloseIfBlocked()) co_return;
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_popup_noti_content_unfriend"),
                 .OkAction = [id] { ChangeFriendship(id, FriendStatus::None, {}); },
                 .CancelAction = [] {}});
}

void ProfileLayer::HandleClickBlockButton() {
    AskToBlock(_profile->AccountId, [] { CloseLayer(LayerType::ProfileLayer); });
}

void ProfileLayer::HandleClickUnBlockButton() {
    ChangeFriendship(_profile->AccountId, FriendStatus::None, "ui_popup_fb_unblock");
}

void ProfileLayer::OnClickProfileMainAvatar() {
    ShowProfileDisplayLayer(this);
}

void ProfileLayer::HandleCloseButtonClicked() {
    FirebaseManager::FirebaseUITrackingLog("ui_profile", "ui_profile_close");
    CloseTopLayer();
}

Task<> ShowProfileLayer(Shared<UserProfileData> profileData, Shared<GetOtherProfileResponseData> otherProfileData,
                        Action<> onDone) {
    return OpenLayer<ProfileLayer>(
        ShowLayerData::NormalPopup(LayerType::ProfileLayer),
        [=](ProfileLayer& layer) { layer.SetupData(profileData, otherProfileData); }, std::move(onDone));
}

}  // namespace menu
