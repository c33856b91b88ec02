#include "engine/platform/line_reader.h"

#include <array>
#include <cerrno>

#include <poll.h>
#include <unistd.h>

#include "engine/core/global.h"

namespace engine {

namespace {

struct StandardInputReader {
    LineReader Reader{STDIN_FILENO};
};

}  // namespace

std::optional<std::string> LineReader::ReadLine() {
    auto end = _pending.find('\n');
    while (end == _pending.npos && Fetch()) end = _pending.find('\n');
    if (_pending.empty() || (end == _pending.npos && !_closed)) return std::nullopt;

    auto line = _pending.substr(0, end);
    _pending.erase(0, end == _pending.npos ? end : end + 1);
    if (line.ends_with('\r')) line.pop_back();
    return line;
}

bool LineReader::Fetch() {
    pollfd request{.fd = _descriptor, .events = POLLIN};
    if (_closed || poll(&request, 1, 0) <= 0) return false;

    std::array<char, 4096> block;
    const auto count = read(_descriptor, block.data(), block.size());
    if (count > 0) {
        _pending.append(block.data(), static_cast<std::size_t>(count));
        return true;
    }
    _closed = count == 0 || (errno != EINTR && errno != EAGAIN);
    return false;
}

LineReader& StandardInput() {
    return Global<StandardInputReader>().Reader;
}

}  // namespace engine
