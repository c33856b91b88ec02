#pragma once

#include "data/records/race/pvp_config.h"
#include "standin/matchmaking/room.h"

namespace standin {

/// A ranked search: it waits for players, then fills up with bots one by one, and ends as its race starts.
class RankRoom : public Room {
public:
    RankRoom(RoomServices services, int id, const RankSettingInfo& search);

    /// Whether the guest's search may go on here. -1 for a map or race suits any.
    bool Suits(const RankSettingInfo& search, const Guest& guest) const;
    /// Narrows down what the room left open.
    void Adopt(const RankSettingInfo& search) const;

    void Join(const Shared<Guest>& guest) override;
    void Leave(const Shared<Guest>& guest) override;
    void Update() override;

private:
    bool IsRanked() const override { return true; }
    void OnMatchStarted(int matchId) override;
    void OnMatchFailed() override;

    double TimeAfterSearch() const;
    int MillisecondsLeft() const;
    /// Gives a player the whole room and the time until the race.
    void Show(const Guest& guest) const { Send(guest, ClientRemote::EnterRankRoom, _lobby, MillisecondsLeft()); }

    Shared<RankModeInfo> _mode;
    double _startTime;
};

}  // namespace standin
