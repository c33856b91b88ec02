#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "pipeline/core/source_tree.h"
#include "pipeline/objects/library.h"

// Each of these throws one `ContentError` with a line for every fault that it found.

namespace pipeline {

/// Compiles sources in memory, for a bundle or a test. They may draw on `library`, and are added to it.
std::vector<ContentEntry> Compile(const SourceTree& sources, Library& library);

struct FolderBuild {
    std::filesystem::path Source;
    std::filesystem::path Output;
    std::filesystem::path Base;  ///< Optional: a built folder whose templates and theme the sources may use.
    std::string ProgramStamp;    ///< Changes when the compiling program does.
};

/// Compiles a source folder into one that the game can mount. False when that was up to date already.
bool BuildFolder(const FolderBuild& build);

/// The library that was saved with a built folder.
Library LibraryOf(const std::filesystem::path& builtFolder);

}  // namespace pipeline
