#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "pipeline/core/compiler.h"

namespace pipeline {

/// What a job made.
struct JobOutput {
    std::vector<ContentEntry> Entries;  ///< Those that have no place yet.
    std::string PackName;               ///< The pack in the output folder that holds the others, if there is one.
    std::vector<Pack::Item> Packed;
    std::vector<std::string> FilesRead;  ///< Beside the job's own sources.
};

/// Whether entries of this kind leave their compiler in the source form.
bool IsExpandedLater(std::string_view kind);

/// Runs a slow job, unless `folder` still holds its output for the same input. Finished entries go straight into the
/// job's own pack there, which the game mounts; a record beside it keeps what the job read and its other entries.
JobOutput RunCached(const Compiler& compiler, Job& job, const SourceTree& tree, const std::filesystem::path& folder);

}  // namespace pipeline
