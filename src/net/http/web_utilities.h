#pragma once

#include <string>
#include <string_view>

#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "engine/net/gzip.h"
#include "engine/tasks/task.h"
#include "net/layer.h"

namespace net::UniTaskWebRequest {

using Gzip::Compress;
using Gzip::Decompress;

/// The values of each name after the first "?", in order and not percent-decoded. Null for an empty text.
Dictionary<std::string, List<std::string>> ParseQueryString(std::string_view query);

/// An address that can be reached from the player's country. The first country that is known holds for the run.
std::string GetUrlCheck();

/// Whether the device reports a network. Nothing is sent.
bool IsConnectToServer();

/// Sets `UserData`'s country code: the stored one, or else what the service at `url` answers, which is then stored.
/// Without an address nobody is asked.
Task<> GetRegionFromWebAsync(std::string url);

}  // namespace net::UniTaskWebRequest
