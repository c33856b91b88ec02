#include "services/remote/remote_config_service.h"

#include "engine/core/global.h"
#include "services/remote/remote_config.h"
#include "services/settings/settings_file.h"

namespace services {

Shared<IRemoteConfigService>& IRemoteConfigService::Current() {
    auto& service = Global<Shared<IRemoteConfigService>>();
    if (!service) service = New<LocalRemoteConfig>();
    return service;
}

Task<> LocalRemoteConfig::SetDefaults(Values defaults) {
    _defaults = std::move(defaults);
    return {};
}

Task<> LocalRemoteConfig::Fetch() {
    _fetched = ReadSettingsFile("remote_config.json");
    // The sample campaign gives its chests by map.
    _fetched.TryAdd(std::string(RemoteKey::EndGameChestProgress), "1");
    return {};
}

Task<> LocalRemoteConfig::Activate() {
    _active = _fetched;
    return {};
}

std::string LocalRemoteConfig::GetValue(const std::string& key) const {
    return _active.GetOrDefault(key, _defaults.GetOrDefault(key));
}

}  // namespace services
