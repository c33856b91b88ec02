#pragma once

#include <set>

#include "standin/matchmaking/room.h"

namespace standin {

/// A room that a player has opened. It outlasts its races. What only the owner may do throws `Refusal` for others.
class CustomRoom : public Room {
public:
    using Room::Room;

    /// `Success`, or why the player may not come in.
    LobbyResponseState Admits(const Guest& guest) const;
    /// From now on the player may come in although the room is private, until the owner removes them.
    void Invite(const std::string& accountId) { _invited.insert(accountId); }
    bool IsPlaying() const { return _lobby->State == LobbyState::Playing; }

    void Join(const Shared<Guest>& guest) override;
    void Leave(const Shared<Guest>& guest) override;
    /// The player comes back from the race, maybe by a new connection.
    void Return(const Shared<Guest>& guest);
    bool IsInGame(const Guest& guest) const;
    /// A racer keeps the seat when the connection goes.
    bool KeepsSeatOf(const Guest& guest) const;

    void AddBot(const Guest& sender);
    void KickBot(const Guest& sender, int botId);
    void KickPlayer(const Guest& sender, int playerId);
    void ChangeSettings(const Guest& sender, const Shared<LobbySettingData>& settings);
    void Rename(const Guest& sender, const String& name);
    /// Ends the room, so that the others have to leave it as well.
    void Dissolve(const Guest& sender);

    void SetReady(const Guest& sender, bool isReady);
    void ChangeCar(const Guest& sender, const Shared<NetVehicleInfo>& car);
    /// After a change of name, pictures or rank.
    void TellOfProfiles() const { SendToAll(ClientRemote::UpdateLobbySetting, _lobby); }
    void Chat(const Bytes& message) const { SendToAll(ClientRemote::ChatMessage, message); }

    /// The owner is ready, which starts the countdown on all devices.
    void CountDown(const Guest& sender, int seconds);
    /// The countdown has ended on that device.
    void Confirm(const Guest& sender);
    /// Without a countdown, when all the others are ready.
    void StartAtOnce(const Guest& sender);

    void Update() override;

private:
    bool IsRanked() const override { return false; }
    void OnMatchStarted(int matchId) override;
    void OnMatchFailed() override;

    void RequireOwner(const Guest& sender) const;
    /// Nothing changes while a race starts.
    void RequireWaiting() const;
    bool IsAnyoneInGame() const;
    void TellReadiness(int memberId, bool isReady);
    void StartIfAllHaveConfirmed();
    void StopCountDown();
    void ExpelSilent();
    void ReleaseLostRacers();
    void EndRaceIfAllAreBack();
    void OpenTrackTo(const Guest& owner) const;

    std::optional<double> _countDownEnd;  ///< When the race starts without those who have not confirmed.
    std::set<int> _confirmed;
    std::set<std::string> _invited;  ///< Accounts.
    int _runningMatch = 0;
    double _raceStart = 0;
};

}  // namespace standin
