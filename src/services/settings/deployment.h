#pragma once

#include <string>
#include <string_view>

#include "services/layer.h"

/// The addresses, keys and secrets of a deployment. Their names and built-in values are in
/// content/settings/deployment.assets.yaml. A JSON object in "settings.json" in the data folder overrides those, and
/// the command line overrides both. Never log a value.
namespace services::Deployment {

/// The game server's address, which `--server` sets. Empty for the machine's own.
inline constexpr std::string_view ServerUrl = "ServerUrl";

/// Throws `KeyError` for a name that the content does not have.
std::string Get(std::string_view name);
/// Throws `FormatError` too.
int GetInt(std::string_view name);

/// For this run only.
void Override(std::string_view name, std::string_view value);

}  // namespace services::Deployment
