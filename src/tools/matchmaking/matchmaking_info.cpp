#include "tools/matchmaking/matchmaking_info.h"

#include "data/device/config.h"
#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "net/api/session.h"
#include "services/race/game_static.h"
#include "tools/panel/server_choice.h"

namespace tools {

using Server = ToggleChangeIPMatchMaking::Server;

DESCRIBE_ENUM(Server, LOCAL, DEV, DE, US, SG);
DESCRIBE(CheckMatchMakingInfo, FIELD(info));
DESCRIBE(ToggleChangeIPMatchMaking, FIELD(_toggles), FIELD(selectedColor), FIELD(normalColor), FIELD(SERVER));

void CheckMatchMakingInfo::WhenStarted() {
    const auto settings = Content::Load<ToolSettings>("ToolSettings");
    const auto address = GameStatic::Setting()->MatchmakerAddress.Str();
    const auto* const tag = address == settings->ReleaseMatchmakerAddress   ? "RL"
                            : address == settings->DevelopMatchmakerAddress ? "DE"
                                                                            : "Er";
    info->SetText(fmt::format("{}-{}", tag, Preferences::GetInt(ApiManager::ServerPreferenceKey)));
}

void ToggleChangeIPMatchMaking::WhenCreated() {
    for (const auto server : EnumValues<Server>()) {
        _toggles.at(static_cast<int>(server))->OnValueChanged += Bind(this, [this, server](bool isOn) {
            if (isOn) ChangeServerMatchMaking(server);
        });
    }
    const auto stored = Preferences::GetString(SERVER, "DE");
    Log::Info("{}", stored);
    if (const auto server = ParseEnum<Server>(stored)) _toggles.at(static_cast<int>(*server))->SetIsOn(true);
}

void ToggleChangeIPMatchMaking::ChangeServerMatchMaking(Server server) {
    for (const auto& toggle : _toggles) toggle->Find<Image>()->SetColor(toggle->IsOn() ? selectedColor : normalColor);
    const auto isOn = [this](Server each) { return _toggles.at(static_cast<int>(each))->IsOn(); };
    Log::Info("DE:{},US:{},SG:{},DEV:{}.LOCAL:{}", isOn(Server::DE), isOn(Server::US), isOn(Server::SG),
              isOn(Server::DEV), isOn(Server::LOCAL));
    Config::SetString(SERVER, EnumName(server));
}

}  // namespace tools
