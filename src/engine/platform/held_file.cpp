/*
 * Opens a file for reading and keeps the descriptor until destruction, since its entry under
 * /proc/self/fd leads to the file even without its name.
 */
#include "engine/platform/held_file.h"

#include <cerrno>
#include <system_error>

#include <fcntl.h>
#include <fmt/core.h>
#include <unistd.h>

#include "engine/core/errors.h"

namespace engine {

HeldFile::HeldFile(const std::filesystem::path& path) : _descriptor(open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
    if (_descriptor >= 0) return;
    throw IoError(fmt::format("Could not open {}: {}", path.string(), std::generic_category().message(errno)));
}

HeldFile::~HeldFile() {
    close(_descriptor);
}

std::filesystem::path HeldFile::Path() const {
    // Descriptor 7 gives "/proc/self/fd/7", which only this process can use, as "self" means
    // whoever asks.
    return fmt::format("/proc/self/fd/{}", _descriptor);
}

}  // namespace engine
