/*
 * Looks a setting up by name in two places. The content asset decides which names exist and gives
 * their built-in values; one global dictionary, begun from the settings file, holds what overrides
 * them.
 */
#include "services/settings/deployment.h"

#include "engine/content/content.h"
#include "engine/core/asset.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/text/parse.h"
#include "services/settings/settings_file.h"

namespace services {

class DeploymentSettings : public Asset {
public:
    DESCRIBED(DeploymentSettings);

    Dictionary<std::string, std::string> Values;
};

DESCRIBE(DeploymentSettings, FIELD(Values));

namespace Deployment {
namespace {

struct Overrides {
    Dictionary<std::string, std::string> Values = ReadSettingsFile("settings.json");
};

}  // namespace

std::string Get(std::string_view name) {
    const std::string key(name);
    // Content is asked first, so a name that only the overrides have still throws.
    const auto builtIn = Content::Load<DeploymentSettings>("DeploymentSettings")->Values.TryGet(key);
    if (!builtIn) throw KeyError(fmt::format("There is no setting '{}'", name));
    return Global<Overrides>().Values.GetOrDefault(key, *builtIn);
}

int GetInt(std::string_view name) {
    // This parses the value after overriding, so an override such as "fast" throws even where the
    // built-in value is a number.
    const auto number = ParseNumber<int>(Get(name));
    if (!number) throw FormatError(fmt::format("The setting '{}' is not a whole number", name));
    return *number;
}

void Override(std::string_view name, std::string_view value) {
    Global<Overrides>().Values.Set(std::string(name), std::string(value));
}

}  // namespace Deployment
}  // namespace services
