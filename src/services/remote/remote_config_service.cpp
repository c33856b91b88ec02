/*
 * Answers requests for remote values from a local settings file. Fetched values stay apart from
 * those in force until Activate copies them, so GetValue keeps returning the earlier value, or the
 * default, between the two calls.
 */
#include "services/remote/remote_config_service.h"

#include "engine/core/global.h"
#include "services/remote/remote_config.h"
#include "services/settings/settings_file.h"

namespace services {

Shared<IRemoteConfigService>& IRemoteConfigService::Current() {
    auto& service = Global<Shared<IRemoteConfigService>>();
    // Created on first use, so a service that was put here earlier is kept.
    if (!service) service = New<LocalRemoteConfig>();
    return service;
}

Task<> LocalRemoteConfig::SetDefaults(Values defaults) {
    _defaults = std::move(defaults);
    // The sample campaign gives its chests by map, also without the file.
    _defaults.Set(std::string(RemoteKey::EndGameChestProgress), "1");
    return {};
}

Task<> LocalRemoteConfig::Fetch() {
    _fetched = ReadSettingsFile("remote_config.json");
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
