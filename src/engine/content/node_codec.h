#pragma once

#include <cstdint>
#include <span>

#include "engine/core/node.h"
#include "engine/core/string.h"

namespace engine {

/// The binary form of a tree of nodes, with their files and lines.
Bytes EncodeNode(const Node& root);

/// Safe on any input: throws `FormatError` for bytes that are damaged, or that ask for too deep or too large a tree.
Node DecodeNode(std::span<const std::uint8_t> bytes);

}  // namespace engine
