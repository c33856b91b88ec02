#include "common/components/singleton.h"
#include "common/events/static_event_broker.h"
#include "common/flow/race_mode.h"
#include "common/loading/game_setting_loader.h"
#include "data/config/game_flags.h"
#include "data/rules/cars/rule_sources.h"
#include "engine/core/describe.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace services {

/// Answers what the lower layers ask about the user data and the race parameters.
class DataManager : public MonoSingleton<DataManager> {
public:
    DESCRIBED(DataManager);

private:
    void WhenCreated() override {
        MonoSingleton::WhenCreated();
        // Fixes the key before anyone logs in, so that every run finds the settings in the same place.
        UserData::SettingPath();

        Broker().IsDefaultSetting.Set(&UserData::IsDefaultSetting);
        CarRuleSources::Current().GetCarIndexRemote = &UserData::GetCarIndexRemote;
        QuorUtilGP::PvEModeSource().Set([] { return GameStatic::Network() == GameMode::PvE; });
        ConfigData::Flags().IsOnlineMatch = [] { return GameStatic::Network() == GameMode::PvP; };
        GameSettingLoader::Install().Set([](Weak<Asset> asset) { GameStatic::SetSetting(asset.As<GameSetting>()); });
    }
};

DESCRIBE(DataManager);

}  // namespace services
