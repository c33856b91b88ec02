#pragma once

#include <string>

#include "engine/core/weak.h"
#include "services/race/game_setting.h"

namespace services {

/// How good the connection was in the last online race.
struct TrackingResultPvP {
    int AveragePing = 0;  ///< Milliseconds.
    int NumDisconnect = 0;
};

/// What the menu or the matchmaking client writes before a race's scenes load, and the race reads.
namespace GameStatic {

struct State {
    services::TrackingResultPvP TrackingResultPvP;
    String ServerGamePlayAddress;  ///< Of the region in use.
};
State& Current();

/// The asset in force: the content's "GameSetting", unless another has been set.
Weak<GameSetting> Setting();
void SetSetting(Weak<GameSetting> setting);

/// The race that is driven now, or else the last one.
const RaceParameters& Race();
/// Whatever starts a race calls this before it loads the race's scenes.
void SetRace(RaceParameters race);

inline GameMode Network() {
    return Race().Network;
}
/// In the menu, where it says whether the player is about to race online.
void SetNetwork(GameMode value);
inline ModePlay Mode() {
    return Race().Mode;
}
inline String MapName() {
    return Race().MapName;
}
inline String Layout() {
    return Race().Layout;
}
inline int PlayerVehicleId() {
    return Race().PlayerVehicleId;
}
/// No stage in online races and in the tutorial.
inline const CampaignStage& Stage() {
    return Race().Stage;
}
inline int LapCount() {
    return Race().LapCount;
}
inline String BrainSet() {
    return Race().BrainSet;
}
inline String BotBehaviourProfile() {
    return Race().BotBehaviourProfile;
}
inline MultiplayerServer PriorityServer() {
    return Setting()->PriorityServer;
}
inline void SetPriorityServer(MultiplayerServer value) {
    Setting()->PriorityServer = value;
}

/// Null until a new one has been asked for.
String GetFindMatchId(bool getNew);
/// "DE", "US" or "SG" for the address in use, or else "None".
std::string ServerGamePlayName();

}  // namespace GameStatic
}  // namespace services
