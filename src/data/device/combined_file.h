#pragma once

#include <string>
#include <vector>

#include "data/layer.h"
#include "engine/core/string.h"

/// Several files in one. Each is its length, in 32 bits with the lowest byte first, and then its content. Nothing tells
/// how many there are, or what each is.
namespace data::CombinedFile {

Bytes Combine(const std::vector<Bytes>& contents);

/// The first so many files. Throws `FormatError` when there are fewer, or a length leads beyond the end.
std::vector<Bytes> Split(const Bytes& combined, int count);

}  // namespace data::CombinedFile
