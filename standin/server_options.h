#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "data/records/enums/app_enums.h"
#include "engine/core/string.h"
#include "standin/layer.h"
#include "standin/match_allocator.h"

namespace standin {

struct ServerOptions {
    std::filesystem::path Bundles() const { return BundleFolder.empty() ? DataFolder / "bundles" : BundleFolder; }

    std::string Host = "127.0.0.1";
    int Port = 0;                        ///< 0 for any free one.
    std::filesystem::path DataFolder;    ///< Holds the database, and the content bundles in "bundles/PLATFORM/".
    std::filesystem::path BundleFolder;  ///< In place of that "bundles".
    bool IsForDevelopers = false;        ///< Opens the routes that grant things for nothing.
    bool IsForgetful = false;            ///< Keeps its database in memory, and not in a file.

    int MostOnline = 1000;  ///< Players who can be with the matchmaker at once: all that the links have places for.
    int MostMatches = 20;   ///< Online races at once, each of which is a process.

    MatchLauncher LaunchMatch;  ///< In place of the allocator's own.

    // What a client must know. Never log these.
    std::string ClientId;
    std::string SecretKey;
    std::string VersionPassword;
    std::string SocialKey;

    std::string BannedWords;  ///< One a line.

    /// The three configuration files, until a developer uploads others.
    std::map<UploadFileType, Bytes> DesignFiles;
};

}  // namespace standin
