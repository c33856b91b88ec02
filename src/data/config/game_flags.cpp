#include "data/config/game_flags.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/text/strings.h"

namespace data::ConfigData {

DESCRIBE_ENUM(OutGameLayer, CampaignLayer, GarageLayer, MainMenuLayer, LobbyRoomLayer, PVPRankLayer, PVPCustomLayer);

namespace {

struct ExitScreen {
    OutGameLayer Layer = OutGameLayer::CampaignLayer;
};

}  // namespace

GameFlags& Flags() {
    return Global<GameFlags>();
}

OutGameLayer LayerToShowOnExit() {
    return Global<ExitScreen>().Layer;
}

void SetLayerToShowOnExit(OutGameLayer layer) {
    Global<ExitScreen>().Layer = layer;
    Log::Info("Set LayerToShowOnExit: {}", EnumName(layer));
}

String GetValidDevName(const String& newName, int maxChar) {
    const auto& prefix = Flags().DevPrefixName;
    const std::string name = newName.Str().starts_with(prefix.Str()) ? newName.Str() : prefix + newName;
    return Strings::Substring(name, 0, std::max(maxChar, 0));
}

}  // namespace data::ConfigData
