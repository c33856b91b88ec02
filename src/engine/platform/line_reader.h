#pragma once

#include <optional>
#include <string>

namespace engine {

/// Reads lines from a terminal or a pipe without ever waiting, so it can be asked once a frame.
class LineReader {
public:
    /// The descriptor stays the caller's.
    explicit LineReader(int descriptor) : _descriptor(descriptor) {}

    /// The next whole line without its ending, if one has arrived.
    std::optional<std::string> ReadLine();
    /// Whether the input is closed and every line has been read.
    bool HasEnded() const { return _closed && _pending.empty(); }

private:
    /// False when nothing more has arrived.
    bool Fetch();

    int _descriptor;
    std::string _pending;
    bool _closed = false;
};

LineReader& StandardInput();

}  // namespace engine
