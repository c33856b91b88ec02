#pragma once

#include "data/records/account/version.h"
#include "data/records/roots/scheduler_config.h"
#include "standin/database.h"
#include "standin/server_options.h"

namespace standin {

/// The three configuration files that the server hands out: the uploaded ones, or else those that it was started with.
class DesignFiles {
public:
    DesignFiles(const ServerOptions& options, Database& database) : _options(options), _database(database) {}

    /// Makes the table of bundles that it was started with describe the files that it has, and point to this address.
    void PublishBundles(const std::string& url);

    Bytes Read(UploadFileType type) const;
    /// Refuses bytes that are no such file. The server's own rules follow from its next start.
    void Replace(UploadFileType type, const Bytes& bytes) const;

    /// What the residents trade by. Absent on a server that was started without it.
    Shared<SchedulerConfig> Scheduler() const;

    Shared<VersionData> Versions() const;
    String ConfigId() const;

    /// Makes them the configuration that `ConfigData`, and so every rule, reads.
    void Install() const;

private:
    template <class Root>
    Shared<Root> Decode(UploadFileType type) const;

    const ServerOptions& _options;
    Database& _database;
    std::map<UploadFileType, Bytes> _files = _options.DesignFiles;
};

}  // namespace standin
