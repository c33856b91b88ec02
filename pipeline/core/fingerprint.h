#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/string.h"
#include "pipeline/layer.h"

namespace pipeline {

/// A hash of everything that went into an output, to tell whether it is still fresh.
class Fingerprint {
public:
    void Add(std::string_view text) { _hash = (_hash ^ std::hash<std::string_view>()(text)) * Prime + 1; }
    void Add(const Bytes& bytes) { Add({reinterpret_cast<const char*>(bytes.data()), bytes.size()}); }

    std::string Text() const { return std::to_string(_hash); }

private:
    static constexpr std::uint64_t Prime = 0x100000001B3;

    std::uint64_t _hash = 0;
};

}  // namespace pipeline
