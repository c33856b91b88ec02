/*
 * Offers named sources from a folder or from texts in memory through the same methods. The list of
 * names is fixed at construction, while `Has` and `Read` look at the disk when they are called.
 * They can therefore find a file that `Names` does not list, such as one given by an absolute
 * path.
 */
#include "pipeline/core/source_tree.h"

#include <algorithm>

#include "engine/platform/files.h"

namespace pipeline {

SourceTree::SourceTree(std::filesystem::path folder) : _folder(std::move(folder)) {
    if (!std::filesystem::is_directory(_folder)) return;

    for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder)) {
        // Only the file's own name is tested, so files inside a dotted folder are still listed.
        if (!entry.is_regular_file() || entry.path().filename().string().starts_with('.')) continue;
        _names.push_back(entry.path().lexically_relative(_folder).generic_string());
    }
    // The iterator's order is unspecified; sorting gives each build the same order, on which
    // fingerprints depend.
    std::ranges::sort(_names);
}

SourceTree::SourceTree(std::map<std::string, std::string> texts) : _texts(std::move(texts)) {
    // A map is sorted by key already.
    for (const auto& text : _texts) _names.push_back(text.first);
}

std::vector<std::string> SourceTree::Under(const std::string& folder) const {
    // The slash keeps "ui" from matching "uix/a.yaml". An empty folder gives an empty prefix,
    // which fits every name.
    const std::string prefix = folder.empty() || folder.ends_with('/') ? folder : folder + '/';
    std::vector<std::string> names;
    std::ranges::copy_if(_names, std::back_inserter(names), [&](const auto& name) { return name.starts_with(prefix); });
    return names;
}

bool SourceTree::Has(const std::string& name) const {
    return _texts.contains(name) || std::filesystem::is_regular_file(_folder / name);
}

Bytes SourceTree::Read(const std::string& name) const {
    const auto text = _texts.find(name);
    return text == _texts.end() ? Files::ReadBytes(_folder / name) : Bytes(text->second.begin(), text->second.end());
}

}  // namespace pipeline
