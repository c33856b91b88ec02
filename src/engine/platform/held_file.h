#pragma once

#include <filesystem>

namespace engine {

/// Keeps a file readable, also after it has been deleted or another has taken its name.
class HeldFile {
public:
    /// Throws `IoError` when there is no such file.
    explicit HeldFile(const std::filesystem::path& path);
    HeldFile(const HeldFile&) = delete;
    ~HeldFile();

    /// Leads to this very file for as long as it is held.
    std::filesystem::path Path() const;

private:
    int _descriptor = -1;
};

}  // namespace engine
