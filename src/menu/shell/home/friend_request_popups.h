#pragma once

#include "common/time/pace.h"
#include "data/records/enums/social_enums.h"
#include "data/records/rank/leaderboard.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// On the home: asks the player about friend requests, one at a time, and only while the home is on top.
class FriendRequestPopups : public Component {
public:
    DESCRIBED(FriendRequestPopups);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Task<> SetFriendRequestData();
    void AddFriendRequest(const Shared<PlayerInfoLeaderboard>& player);
    void RemoveFriendRequestById(const String& accountId);
    Task<> OnGetNotification(NotificatonType type, String friendId);

    void WhenUncovered();
    void ShowFriendsRequestNotification();
    Task<> Answer(Shared<PlayerInfoLeaderboard> player, FriendStatus answer);

    int mostRequests = 3;                  ///< Further ones are left to the friends' screen.
    Pace _questions{5, 300};               ///< So are those of a crowd that would cover the home for ever.
    bool _isPassedBy = false;              ///< A race leads past the home, to the PvP screens.
    Shared<PlayerInfoLeaderboard> _asked;  ///< Who the last question was about, while that request stands.
    List<Shared<PlayerInfoLeaderboard>> _friendRequestList = List<Shared<PlayerInfoLeaderboard>>::New();
};

}  // namespace menu
