#pragma once

#include "engine/core/date_time.h"
#include "services/layer.h"

/// The server's clock, which every countdown and expiry goes by. Neither a sleep of the device nor a change of its
/// clock puts it wrong. Until the social server has answered, it goes on from the device's time at first use.
namespace services::RequestResponeHandler {

DateTime UtcNow();

/// The last time that the server sent.
DateTime ServerTime();
/// The clock jumps to it at once, forwards or backwards.
void SetServerTime(DateTime time);

/// The same moment on the device's clock.
DateTime GetClientTimeFromServerTime(DateTime serverTime);
DateTime ConvertUtcToLocal(DateTime utc);

}  // namespace services::RequestResponeHandler

namespace data::QuorUtils {

inline DateTime CurrentTime() {
    return services::RequestResponeHandler::UtcNow();
}

}  // namespace data::QuorUtils
