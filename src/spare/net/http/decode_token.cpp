#include "spare/net/http/decode_token.h"

#include "engine/core/errors.h"
#include "engine/text/base64.h"
#include "engine/text/encoding.h"
#include "engine/text/strings.h"

namespace net::DecodeToken {

std::string DecodePayload(std::string_view token) {
    const auto parts = Strings::Split(token, ".");
    if (parts.size() < 2) throw FormatError("The token has no payload");
    return Base64Decode(parts[1]);
}

std::string Base64Decode(std::string_view input) {
    auto text = Strings::Replace(Strings::Replace(input, "-", "+"), "_", "/");
    text.append((4 - text.size() % 4) % 4, '=');
    return TextOf(FromBase64(text));
}

}  // namespace net::DecodeToken
