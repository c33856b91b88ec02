#pragma once

#include <string>

#include "common/components/singleton.h"
#include "services/layer.h"

namespace services {

/// Starts the attribution service, on the persistent root, and turns what it knows of the install into user properties.
/// Its key and the application's id are the settings "AttributionDevKey" and "AttributionAppId".
class AppsFlyerManager : public MonoSingleton<AppsFlyerManager> {
public:
    DESCRIBED(AppsFlyerManager);

    /// Text that is no JSON object is ignored.
    void OnConversionDataSuccess(const std::string& conversionData);

private:
    void WhenStarted() override;

    bool isDebug = false;
};

}  // namespace services
