#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/string.h"

// Converts between a record's wire form and JSON without losing anything. `record` is the record's described name.
// Bad input throws an `Error` whose message is one line.

namespace pipeline {

engine::Bytes EncodeRecord(std::string_view record, std::string_view json);
std::string DecodeRecord(std::string_view record, std::span<const std::uint8_t> bytes);

}  // namespace pipeline
