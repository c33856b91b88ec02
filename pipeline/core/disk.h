/*
 * Reads whole files into memory, and writes a file by way of a second one beside it.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/core/errors.h"
#include "engine/core/string.h"

namespace pipeline::Files {

inline std::string ReadText(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    if (!stream) throw engine::IoError("Cannot read " + path.string());
    return (std::ostringstream() << stream.rdbuf()).str();
}

inline engine::Bytes ReadBytes(const std::filesystem::path& path) {
    const auto text = ReadText(path);
    return {text.begin(), text.end()};
}

template <class Data>
void WriteAtomically(const std::filesystem::path& path, const Data& data) {
    // The temporary stream closes at the end of this statement, so its buffer is flushed before
    // the rename. The new file lies in the same folder because a rename cannot cross file systems.
    std::ofstream(path.string() + ".new", std::ios::binary)
        .write(reinterpret_cast<const char*>(data.data()), std::ssize(data));
    std::filesystem::rename(path.string() + ".new", path);
}

}  // namespace pipeline::Files
