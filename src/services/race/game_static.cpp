/*
 * Holds the race's parameters and the online state in global values, with the parameters inside
 * one GameSetting asset that is loaded on first use.
 */
#include "services/race/game_static.h"

#include "engine/content/content.h"
#include "engine/core/global.h"
#include "engine/platform/uuid.h"
#include "services/settings/deployment.h"

namespace services::GameStatic {
namespace {

struct Hidden {
    Weak<GameSetting> Setting;
    String FindMatchId;
};

}  // namespace

State& Current() {
    return Global<State>();
}

Weak<GameSetting> Setting() {
    auto& hidden = Global<Hidden>();
    // The reference is weak, so the asset is loaded again if it has gone.
    if (!hidden.Setting) SetSetting(Content::Load<GameSetting>("GameSetting"));
    return hidden.Setting;
}

void SetSetting(Weak<GameSetting> setting) {
    if (Global<Hidden>().Setting == setting) return;

    // The deployment's values replace the asset's own, once each time that another asset is set.
    setting->MatchmakerAddress = Deployment::Get("MatchmakerAddress");
    setting->MatchmakerPort = Deployment::GetInt("MatchmakerPort");
    setting->MatchmakerKey = Deployment::Get("MatchmakerKey");
    Global<Hidden>().Setting = setting;
}

const RaceParameters& Race() {
    return *Setting();
}

void SetRace(RaceParameters race) {
    // Assigns only the base part, so the matchmaker fields and the priority server survive a new
    // race.
    static_cast<RaceParameters&>(*Setting()) = std::move(race);
}

void SetNetwork(GameMode value) {
    Setting()->Network = value;
}

String GetFindMatchId(bool getNew) {
    if (getNew) Global<Hidden>().FindMatchId = Uuid::New();
    return Global<Hidden>().FindMatchId;
}

std::string ServerGamePlayName() {
    const auto& address = Current().ServerGamePlayAddress;
    for (const auto region : {MultiplayerServer::DE, MultiplayerServer::US, MultiplayerServer::SG}) {
        // An empty address matches no region, even if a region's setting is empty too.
        if (!address.IsNullOrEmpty() && address == Deployment::Get("GameServer" + EnumName(region)))
            return EnumName(region);
    }
    return EnumName(MultiplayerServer::None);
}

}  // namespace services::GameStatic
