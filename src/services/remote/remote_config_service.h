#pragma once

#include <string>

#include "engine/core/dictionary.h"
#include "engine/tasks/task.h"
#include "services/layer.h"

namespace services {

/// The outside service that tunes the game. Every value is text.
class IRemoteConfigService {
public:
    using Values = Dictionary<std::string, std::string>;

    /// The one in use: a `LocalRemoteConfig`, unless another is put here before the persistent root is made.
    static Shared<IRemoteConfigService>& Current();

    virtual ~IRemoteConfigService() = default;

    virtual Task<> SetDefaults(Values defaults) = 0;
    virtual Task<> Fetch() = 0;
    virtual bool HasLastFetchSucceeded() const = 0;
    /// Puts what was fetched into force.
    virtual Task<> Activate() = 0;
    /// The value in force, or else the default, or else empty.
    virtual std::string GetValue(const std::string& key) const = 0;
};

/// Fetches from "remote_config.json" in the data folder: an object whose members are numbers, texts, or the JSON that a
/// text would hold. Without the file a fetch fails, as it would offline.
class LocalRemoteConfig : public IRemoteConfigService {
public:
    Task<> SetDefaults(Values defaults) override;
    Task<> Fetch() override;
    bool HasLastFetchSucceeded() const override { return !_fetched.IsNull(); }
    Task<> Activate() override;
    std::string GetValue(const std::string& key) const override;

private:
    Values _defaults;
    Values _fetched;
    Values _active;
};

}  // namespace services
