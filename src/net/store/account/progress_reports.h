#pragma once

#include "net/http/api_call.h"

namespace data::QuorUtils {

/// 1 on Android and 3 on a desktop.
int GetApplicationPlatform();
/// Whether the player has done nothing yet.
bool IsNewAcc();

}  // namespace data::QuorUtils

// These tell the server's log how far the player has got. Offline there is no call and no reply.
namespace net::DataManagerStatic {

/// `step` is a `LoadingStep`.
BytesCall LogLoadingStep(int step);
BytesCall LogMatchProgress(int map, int match);
/// `tut` is a `TutType`.
BytesCall LogTutStep(int tut, int step);

}  // namespace net::DataManagerStatic
