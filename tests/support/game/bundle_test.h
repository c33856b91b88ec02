#pragma once

#include "data/config/config_store.h"
#include "data/records/account/meta_file.h"
#include "engine/content/pack.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "net/download/download_manager.h"
#include "tests/support/game/raw_server.h"

namespace test {

/// Adds a content server to a fixture with the persistent root. The snow track's bundle is a tiny one here, whose only
/// entry is "Marker".
template <class Fixture>
class WithBundle : public Fixture {
protected:
    static constexpr const char* Name = "env_race03_sec01.bundle";

    static std::string MakeBundle(std::uint8_t filler) {
        const engine::ContentEntry marker{.Key = "Marker", .Kind = "bytes", .Payload = engine::Bytes(2000, filler)};
        const auto bytes = engine::Pack::Encode(std::span(&marker, 1));
        return {bytes.begin(), bytes.end()};
    }
    static engine::Weak<net::DownloadManager> Downloader() { return net::DownloadManager::Instance(); }
    static engine::Shared<net::FileInfo> Entry() { return Downloader()->GetFileInfo(Name); }
    static std::filesystem::path FinalFile() { return engine::Platform::PersistentFolder() / Name; }
    static std::filesystem::path PartFile() { return FinalFile().string() + "_0"; }

    /// Installs a table that lists the bundle, as start-up would.
    void Publish(int version = 1, std::string url = {}) {
        const auto meta = engine::New<data::MetaFile>({.name = Name,
                                                       .version = version,
                                                       .urls = {0},
                                                       .size = static_cast<int>(Bundle.size()),
                                                       .checksum = Checksum});
        data::ConfigData::SetMetaFileCollection(
            engine::New<data::MetaFileCollection>({.metaFiles = {meta}, .urls = {url.empty() ? Host.Url : url}}));
        Downloader()->InitResource();
    }
    void Serve(std::string reply) { Host.Script({RawServer::Head(Bundle.size()), std::move(reply)}); }

    RawServer Host;
    std::string Bundle = MakeBundle(1);
    int Checksum = 0;  ///< For the table; 0 for none.
};

}  // namespace test
