#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/core/string.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The source files of one build: a folder, or texts that a test holds. Any thread may read it.
class SourceTree {
public:
    /// A folder that does not exist has no files.
    explicit SourceTree(std::filesystem::path folder);
    /// From file name to text.
    explicit SourceTree(std::map<std::string, std::string> texts);

    /// Sorted, from the root, with forward slashes.
    const std::vector<std::string>& Names() const { return _names; }
    std::vector<std::string> Under(const std::string& folder) const;
    bool Has(const std::string& name) const;
    Bytes Read(const std::string& name) const;
    /// The file's name as errors show it.
    std::string Shown(const std::string& name) const { return (_folder / name).generic_string(); }

private:
    std::filesystem::path _folder;
    std::map<std::string, std::string> _texts;
    std::vector<std::string> _names;
};

}  // namespace pipeline
