/*
 * Locks files with `flock`, whose lock belongs to the open descriptor and goes when that is
 * closed. A `FileLock` with a negative descriptor locks nothing but still counts as obtained.
 * `FolderClaim` builds on this with an exclusive lock on a file inside the folder.
 */
#include "engine/platform/file_lock.h"

#include <cerrno>
#include <chrono>
#include <thread>

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/errors.h"

namespace engine {
namespace {

int OpenForLock(const std::filesystem::path& file) {
    return open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
}

int OperationOf(FileLock::Kind kind) {
    return kind == FileLock::Kind::Shared ? LOCK_SH : LOCK_EX;
}

std::optional<FileLock> TryClaim(const std::filesystem::path& folder) {
    return FileLock::Try(folder / "in-use", FileLock::Kind::Exclusive);
}

}  // namespace

FileLock::FileLock(const std::filesystem::path& file, Kind kind) : _descriptor(OpenForLock(file)) {
    // A signal can interrupt the wait, which then starts again.
    while (_descriptor >= 0 && flock(_descriptor, OperationOf(kind)) != 0 && errno == EINTR) {
    }
}

std::optional<FileLock> FileLock::Try(const std::filesystem::path& file, Kind kind) {
    FileLock lock(OpenForLock(file));
    if (lock._descriptor < 0 && (errno == EMFILE || errno == ENFILE)) return std::nullopt;  // Nobody can tell just now.
    // Returning here also closes the descriptor, through the destructor of `lock`.
    if (lock._descriptor >= 0 && flock(lock._descriptor, OperationOf(kind) | LOCK_NB) != 0) return std::nullopt;
    return lock;
}

FileLock::~FileLock() {
    if (_descriptor >= 0) close(_descriptor);
}

FolderClaim::FolderClaim(const std::filesystem::path& folder) {
    constexpr std::chrono::seconds timeToClose(3);
    const auto deadline = std::chrono::steady_clock::now() + timeToClose;
    // Tries at least once, then again every 20 milliseconds until 3 seconds have passed.
    while (!(_lock = TryClaim(folder)) && std::chrono::steady_clock::now() < deadline)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    if (!_lock) throw IoError(fmt::format("{} is in use by another copy of the program", folder.string()));
}

bool FolderClaim::IsHeld(const std::filesystem::path& folder) {
    // The trial claim is released at once. A claim held by this same process counts too, since
    // each opening of the file locks separately.
    return !TryClaim(folder);
}

}  // namespace engine
