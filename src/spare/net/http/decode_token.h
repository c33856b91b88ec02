#pragma once

#include <string>
#include <string_view>

#include "net/layer.h"

/// Reads a JSON Web Token without checking its signature. Both throw `FormatError`.
namespace net::DecodeToken {

std::string DecodePayload(std::string_view token);
/// Takes the URL-safe alphabet, with or without padding.
std::string Base64Decode(std::string_view input);

}  // namespace net::DecodeToken
