#pragma once

#include "net/layer.h"

namespace net::DataManagerStatic {

/// In each frame: fetches the day's missions and events, and the ranked season, once those held have ended, as soon as
/// the server can be asked. They end for all players at the same moment, so the games don't ask at once, and after a
/// failure each waits longer.
void RenewWhatHasEnded();

}  // namespace net::DataManagerStatic
