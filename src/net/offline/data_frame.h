#pragma once

#include "engine/core/string.h"
#include "net/layer.h"

/// What the bytes of a data file are wrapped in, so that damage shows.
namespace net::DataFrame {

Bytes Wrap(const Bytes& payload);
/// Throws `FormatError` for anything but a whole frame with the right checksum. Whatever else follows it is ignored.
Bytes Unwrap(const Bytes& frame);

}  // namespace net::DataFrame
