#pragma once

#include "data/records/account/version.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Frames between two pieces of start-up work, in which the loading screen moves on.
inline constexpr int DelayFrame = 5;

/// Asks the server which versions the three design files should have, and from which level interstitial ads start.
/// Versions that are meant for another version of the game are passed over.
Task<> GetServerVersion(Shared<GetVersionRequestData> request);

/// Installs the three design files at those versions. Each is the built-in copy, the stored copy or a download,
/// whichever fits first; when none does, the built-in copy. Only a download that decodes is stored.
Task<> CheckFileConfig(Shared<GetVersionRequestData> request);
/// Whether it has installed any but the built-in copies.
bool HasUpdatedDesign();

}  // namespace menu
