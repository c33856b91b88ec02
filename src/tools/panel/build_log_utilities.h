#pragma once

#include <string>

#include "engine/platform/files.h"
#include "tools/layer.h"

namespace tools::BuildLogUtilities {

/// Cuts the last build report out of an editor's log, and writes it to "FILENAME.txt" in the folder, which is the
/// persistent one if it is empty. What goes wrong is logged.
void ExportLastBuildLog(const Files::Path& log, const std::string& fileName, const Files::Path& savePath);

}  // namespace tools::BuildLogUtilities
