#pragma once

#include <string>

#include "engine/core/asset.h"
#include "tools/layer.h"

namespace tools {

/// The way to the in-house file server. Never log the password.
struct FileServerSettings {
    DESCRIBED(FileServerSettings);

    /// The built-in ones, with whatever "file_server.json" in the data folder has in their place.
    static FileServerSettings Read();

    std::string FtpIP;
    int Port = 47;
    std::string GameAcronymName;  ///< The game's top folder there.
    std::string User;
    std::string Password;
    std::string ConfigFolder;  ///< Below "Config/": that of the builds.
    double TimeoutSeconds = 20;

    /// Where a downloaded configuration goes. Empty for the data folder, where the next start finds it.
    std::string ConfigTarget;
};

}  // namespace tools
