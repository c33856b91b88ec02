#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/core/list.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"
#include "services/layer.h"
#include "services/race/campaign_stage.h"

namespace data {
class ILobbyMember;
struct RaceLevel;
}  // namespace data

namespace services {

/// All that a race goes by. Whatever starts a race hands over a new record, so that nothing is left of another race.
struct RaceParameters {
    bool IsRanked() const { return Network == GameMode::PvP && IsNotPvPCustom; }
    bool IsFromRoom() const { return Network == GameMode::PvP && !IsNotPvPCustom; }

    GameMode Network = GameMode::PvE;
    ModePlay Mode = ModePlay::Standard;
    String MapName{};         ///< The key of the map's scene.
    String Layout{};          ///< The key of the scene that is loaded over it.
    int PlayerVehicleId = 0;  ///< The player's place in the race's list of cars.
    int LapCount = 1;
    // Without them the race chooses the brains by the car's power, and the profile that it has.
    String BrainSet{};
    String BotBehaviourProfile{};

    // The campaign's stage and its design. Other races have neither.
    CampaignStage Stage{};
    Shared<data::RaceLevel> RaceLevel{};

    // Online races only.
    bool IsNotPvPCustom = true;                 ///< Ranked, and not from a custom room.
    List<Shared<ILobbyMember>> LobbyMembers{};  ///< By seat.
    String MirrorAddress{};                     ///< The match server's.
    int MirrorPort = 0;
    String PvPPlayId{};
    String MatchToken{};  ///< Proves the player's seat to the match server. Never log it.
};

}  // namespace services
