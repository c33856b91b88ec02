#pragma once

#include <string>

#include "engine/core/shared.h"
#include "engine/core/weak.h"
#include "services/race/game_setting.h"

namespace data {
struct RaceLevel;
}

namespace services {

/// How good the connection was in the last online race.
struct TrackingResultPvP {
    int AveragePing = 0;  ///< Milliseconds.
    int NumDisconnect = 0;
};

/// What the menu or the matchmaking client writes before a race's scenes load, and the race reads. Nothing resets it
/// between races.
namespace GameStatic {

struct State {
    Shared<data::RaceLevel> RaceLevel;  ///< The campaign race that was chosen last.
    bool IsNotPvPCustom = true;         ///< False when the online race comes from a custom room.
    services::TrackingResultPvP TrackingResultPvP;
    String PvPPlayId;
    String MatchToken;             ///< Proves the player's seat to the match server. Never log it.
    String ServerGamePlayAddress;  ///< Of the region in use.
};
State& Current();

/// The asset in force: the content's "GameSetting", unless another has been set.
Weak<GameSetting> Setting();
void SetSetting(Weak<GameSetting> setting);

inline GameMode Network() {
    return Setting()->Network;
}
inline void SetNetwork(GameMode value) {
    Setting()->Network = value;
}
inline ModePlay Mode() {
    return Setting()->Mode;
}
inline void SetMode(ModePlay value) {
    Setting()->Mode = value;
}
inline String MapName() {
    return Setting()->MapName;
}
inline void SetMapName(const String& value) {
    Setting()->MapName = value;
}
inline String Layout() {
    return Setting()->Layout;
}
inline void SetLayout(const String& value) {
    Setting()->Layout = value;
}
inline int PlayerVehicleId() {
    return Setting()->PlayerVehicleId;
}
inline void SetPlayerVehicleId(int value) {
    Setting()->PlayerVehicleId = value;
}
inline int LapCount() {
    return Setting()->LapCount;
}
inline void SetLapCount(int value) {
    Setting()->LapCount = value;
}
inline String BrainSet() {
    return Setting()->BrainSet;
}
inline void SetBrainSet(const String& value) {
    Setting()->BrainSet = value;
}
inline String BotBehaviourProfile() {
    return Setting()->BotBehaviourProfile;
}
inline void SetBotBehaviourProfile(const String& value) {
    Setting()->BotBehaviourProfile = value;
}
inline MultiplayerServer PriorityServer() {
    return Setting()->PriorityServer;
}
inline void SetPriorityServer(MultiplayerServer value) {
    Setting()->PriorityServer = value;
}

void OnChangeRaceLevel(Shared<RaceLevel> raceLevel);

/// Null until a new one has been asked for.
String GetFindMatchId(bool getNew);
/// "DE", "US" or "SG" for the address in use, or else "None".
std::string ServerGamePlayName();

}  // namespace GameStatic
}  // namespace services
