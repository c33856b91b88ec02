/*
 * Lists the four connection settings for the engine's description system.
 */
#include "tools/remote/remote_settings.h"

#include "engine/core/describe.h"

namespace tools {

DESCRIBE(RemoteSettings, FIELD(ConnectionKey), FIELD(ScanAddress), FIELD(BroadcastPort), FIELD(ResponsePort));

}  // namespace tools
