#pragma once

#include <string>

#include "engine/core/asset.h"
#include "tools/layer.h"

namespace tools {

/// How the remote control and the games that it controls find each other.
class RemoteSettings : public Asset {
public:
    DESCRIBED(RemoteSettings);

    std::string ConnectionKey;  ///< The same for every remote and target.
    std::string ScanAddress;
    int BroadcastPort = 9876;
    int ResponsePort = 9877;
};

}  // namespace tools
