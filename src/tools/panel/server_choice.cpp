/*
 * Offers toggles for the game server, the region, the matchmaker and the low config, and remembers
 * what was picked. Choices are written through `Config` and read back through `Preferences` under
 * the same keys. Region and matchmaker also change `GameStatic` at once, and `RestoreServerChoice`
 * puts them back there from the stored values; the other two are only stored here.
 */
#include "tools/panel/server_choice.h"

#include "data/device/config.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "net/api/session.h"
#include "services/race/game_static.h"

namespace tools {

DESCRIBE(ToolSettings, FIELD(ReleaseMatchmakerAddress), FIELD(DevelopMatchmakerAddress));
DESCRIBE(NumberedToggle, FIELD(Toggle), FIELD(Number));
DESCRIBE(ServerChoice, FIELD(_servers), FIELD(_priorityServers), FIELD(_matchmakerDev), FIELD(_matchmakerRelease),
         FIELD(useLocalLowConfig));

namespace {

constexpr std::string_view MatchmakerKey = "MatchmakerAddress";
constexpr std::string_view RegionKey = "PriorityServer";
constexpr std::string_view LowConfigKey = "UseLocalLowConfig";

void StoreRegion(int region) {
    GameStatic::SetPriorityServer(static_cast<MultiplayerServer>(region));
    Config::SetInt(RegionKey, region);
}

}  // namespace

void RestoreServerChoice() {
    const auto server = ApiManager::ServerPreferenceKey;
    // A 0 counts as no choice yet, and `Publish` is stored in its place.
    if (Preferences::GetInt(server) == 0) Config::SetInt(server, static_cast<int>(ApiManager::Server::Publish));
    GameStatic::SetPriorityServer(static_cast<MultiplayerServer>(Preferences::GetInt(RegionKey)));
    // Without a stored address, the one that the settings already hold stays.
    if (Preferences::HasKey(MatchmakerKey))
        GameStatic::Setting()->MatchmakerAddress = Preferences::GetString(MatchmakerKey);
}

void ServerChoice::WhenStarted() {
    for (const auto& [toggle, number] : _servers) {
        // The toggle gets its state before the handler is hooked up and without notice, so that
        // showing the present choice does not store it again.
        toggle->SetActiveWithoutNotify(number == Preferences::GetInt(ApiManager::ServerPreferenceKey));
        toggle->OnValueChange += Bind(this, [number = number](bool isOn) {
            // Only the toggle that goes on writes. The one that goes off is ignored, so the last
            // server stays stored.
            if (isOn) Config::SetInt(ApiManager::ServerPreferenceKey, number);
        });
    }
    for (const auto& [toggle, number] : _priorityServers) {
        toggle->SetActiveWithoutNotify(number == static_cast<int>(GameStatic::PriorityServer()));
        toggle->OnValueChange += Bind(this, [this, number = number](bool isOn) { ChooseRegion(number, isOn); });
    }
    const auto settings = Content::Load<ToolSettings>("ToolSettings");
    for (const auto& [toggle, address] : {std::pair(_matchmakerDev, settings->DevelopMatchmakerAddress),
                                          std::pair(_matchmakerRelease, settings->ReleaseMatchmakerAddress)}) {
        toggle->SetActiveWithoutNotify(GameStatic::Setting()->MatchmakerAddress == address);
        // The address is copied into the handler because the list of pairs is gone once the loop
        // ends.
        toggle->OnValueChange += Bind(this, [this, address = address](bool isOn) {
            if (isOn) ChooseMatchmaker(address);
        });
    }
    // Only the exact text "True" reads as on, so the handler below has to keep that spelling.
    useLocalLowConfig->SetIsOnWithoutNotify(Preferences::GetString(LowConfigKey) == "True");
    useLocalLowConfig->OnValueChanged +=
        Bind(this, [](bool isOn) { Config::SetString(LowConfigKey, isOn ? "True" : "False"); });
}

void ServerChoice::ChooseMatchmaker(const std::string& address) {
    GameStatic::Setting()->MatchmakerAddress = address;
    Config::SetString(MatchmakerKey, address);
}

// A region that goes off clears the choice only while it is still the current one. On a move from
// region 2 to 3, if 3 goes on first, the late "off" of 2 finds 3 in place and leaves it. If 2 goes
// off first, `None` is stored until 3 replaces it.
void ServerChoice::ChooseRegion(int region, bool isOn) {
    if (isOn) {
        StoreRegion(region);
    } else if (GameStatic::PriorityServer() == static_cast<MultiplayerServer>(region)) {
        StoreRegion(static_cast<int>(MultiplayerServer::None));
    }
}

}  // namespace tools
