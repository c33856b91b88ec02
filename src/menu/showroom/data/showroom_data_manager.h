#pragma once

#include "common/components/singleton.h"
#include "common/variables/variable_object.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"
#include "data/records/showroom/showroom_messages.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// The data of the showroom in view, filled at each load. The static readers give nothing while no showroom is open.
class ShowRoomDataManager : public MonoSingleton<ShowRoomDataManager> {
public:
    DESCRIBED(ShowRoomDataManager);

    static Shared<data::ShowRoomData> ShowRoomData();
    /// The owner's. Absent when the server did not have it.
    static Shared<data::PlayerData> PlayerData();
    static List<Shared<ShowRoomVisitTime>> VisitHistoryData();
    static List<Shared<PlayerInfoLeaderboard>> FriendData();
    static List<Shared<ShowRoomInfoData>> FriendShowRoomData();
    static bool IsMineShowRoom();
    static String CurrentShowRoomId();
    static Shared<ShowRoomlevel> LevelConfig();
    static Shared<data::ShowRoomConfig> ShowRoomConfig();
    static bool IsAnyActivedSlot();
    static bool IsAnyClaimableSlot();

    /// Another player's state is fetched anew each time: it has to fit the showroom that comes with it.
    static Task<Shared<data::PlayerData>> GetPlayerDataByAccountId(String accountId);

    /// Takes over the showroom of `ShowRoomUtilities`, with its owner, and then what the panels list.
    Task<> LoadShowRoomData();
    Task<> LoadVisitHistoryData();
    Task<> LoadFriendShowRoomData();
    /// Works out the points of level and cars.
    void UpdateShowRoomPoint();

    // The lists have been fetched again while the showroom was open.
    Event<> OnVisitHistoryReloaded;
    Event<> OnFriendShowRoomReloaded;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Task<> LoadCurrentShowRoomData();
    Task<> LoadPanelData();
    Task<> ReloadVisitHistory();
    Task<> ReloadFriendShowRoom();
    bool HasCarAbove(ShowRoomSlotState state) const;

    Weak<BooleanVariable> isMineShowRoom;
    Weak<StringVariable> currentShowRoomId;
    Shared<data::ShowRoomData> _showRoomData;
    Shared<data::PlayerData> _playerData;
    List<Shared<ShowRoomVisitTime>> _visitHistoryData;
    List<Shared<ShowRoomInfoData>> _friendShowRoomData;
    List<Shared<PlayerInfoLeaderboard>> _friendData;
};

}  // namespace menu
