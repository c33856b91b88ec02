#pragma once

#include <filesystem>
#include <optional>
#include <utility>

namespace engine {

/// A lock on a file, which is made if need be. It goes with this object, and with the process that holds it. A file
/// that cannot be written is free for everybody.
class FileLock {
public:
    enum class Kind { Shared, Exclusive };

    /// Waits while another program has a lock that excludes this one.
    FileLock(const std::filesystem::path& file, Kind kind);
    /// Does not wait: absent when another program has such a lock.
    static std::optional<FileLock> Try(const std::filesystem::path& file, Kind kind);

    FileLock(FileLock&& other) noexcept : _descriptor(std::exchange(other._descriptor, -1)) {}
    FileLock& operator=(FileLock&& other) noexcept {
        std::swap(_descriptor, other._descriptor);
        return *this;
    }
    ~FileLock();

private:
    explicit FileLock(int descriptor) : _descriptor(descriptor) {}

    int _descriptor = -1;
};

/// Keeps other programs from claiming the same folder for as long as it lives.
class FolderClaim {
public:
    /// Throws `IoError` when another program holds the claim, and goes on doing so: one that is closing still saves.
    explicit FolderClaim(const std::filesystem::path& folder);

    static bool IsHeld(const std::filesystem::path& folder);

private:
    std::optional<FileLock> _lock;
};

}  // namespace engine
