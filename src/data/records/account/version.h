#pragma once

#include "data/records/record.h"

namespace data {

/// The current versions of the application and of the three configuration files.
struct VersionData {
    DESCRIBED(VersionData);

    String androidVersion{};  ///< The files' versions only count when this is the application's own.
    String iOSVersion{};
    String metaVersion{};    ///< Of "meta_collection.bytes".
    String dataVersion{};    ///< Of "shared_data.bytes".
    String battleVersion{};  ///< Of "battle_data.bytes".
};

/// Switches that come with the versions.
struct FeatureApiConfig {
    DESCRIBED(FeatureApiConfig);

    int StartAdInterLevel{};  ///< The player level from which interstitial ads are shown.
};

/// Asks for the current versions, or for the table of content files.
struct GetVersionRequestData {
    DESCRIBED(GetVersionRequestData);

    String DeviceId{};
    String User{};
    String Pass{};  ///< Never to be logged or shown.
};

/// The answer to the version check at start-up.
struct GetVersionResponseData {
    DESCRIBED(GetVersionResponseData);

    Shared<VersionData> versionData{};
    Shared<FeatureApiConfig> featureApiConfig{};
};

/// Identifies a design configuration.
struct DesignConfigInfo {
    DESCRIBED(DesignConfigInfo);

    String Id{};
};

/// Asks which design configuration is in force.
struct GetConfigInfoRequestData {
    DESCRIBED(GetConfigInfoRequestData);

    int serverVersion{};
    String User{};
    String Pass{};  ///< Never to be logged or shown.
};

/// The design configuration that is in force.
struct GetConfigInfoResponseData {
    DESCRIBED(GetConfigInfoResponseData);

    String Id{};
};

}  // namespace data
