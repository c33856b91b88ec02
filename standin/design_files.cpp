#include "standin/design_files.h"

#include <limits>

#include <fmt/core.h>

#include "data/config/config_store.h"
#include "data/device/config.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/platform/files.h"
#include "engine/text/checksum.h"
#include "engine/text/encoding.h"

namespace standin {
namespace {

/// Follows the bytes, so that a client fetches a rebuilt file and keeps an unchanged one.
int VersionOf(const Bytes& bytes) {
    const auto hash = std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    return static_cast<int>(hash % std::numeric_limits<int>::max());
}

}  // namespace

template <class Root>
Shared<Root> DesignFiles::Decode(UploadFileType type) const {
    return ProtobufSerializer::Deserialize<Shared<Root>>(Read(type));
}

void DesignFiles::PublishBundles(const std::string& url) {
    const auto stored = _files.find(UploadFileType::MetaData);
    if (stored == _files.end()) return;

    const auto table = ProtobufSerializer::Deserialize<Shared<MetaFileCollection>>(stored->second);
    bool hasAny = false;
    for (const auto& bundle : table->metaFiles) {
        const auto path = _options.Bundles() / Config::platformType / bundle->name.Str();
        if (!bundle->HasPlainName() || !Files::Exists(path)) continue;

        const auto bytes = Files::ReadBytes(path);
        bundle->size = static_cast<int>(bytes.size());
        bundle->version = VersionOf(bytes);
        bundle->checksum = static_cast<int>(Checksum(TextOf(bytes)));
        bundle->urls = {0};
        hasAny = true;
    }
    if (!hasAny) return;

    table->urls = {url};
    table->version += fmt::format("-{:x}", VersionOf(ProtobufSerializer::Serialize(table)));
    stored->second = ProtobufSerializer::Serialize(table);
}

Bytes DesignFiles::Read(UploadFileType type) const {
    Require(_options.DesignFiles.contains(type), ReturnCode::NotFound);
    return _database.UploadedFile(type).value_or(_files.at(type));
}

void DesignFiles::Replace(UploadFileType type, const Bytes& bytes) const {
    Require(_options.DesignFiles.contains(type) && !bytes.empty(), ReturnCode::InvalidArguments);
    _database.StoreUploadedFile(type, bytes);
    Versions();  // Throws for a file that does not decode, which undoes the call.
}

Shared<SchedulerConfig> DesignFiles::Scheduler() const {
    const bool hasIt = _options.DesignFiles.contains(UploadFileType::SchedulerData);
    return hasIt ? Decode<SchedulerConfig>(UploadFileType::SchedulerData) : nullptr;
}

Shared<VersionData> DesignFiles::Versions() const {
    const auto versions = Decode<CarConfig>(UploadFileType::ShareData)->VersionConfig;
    versions->metaVersion = Decode<MetaFileCollection>(UploadFileType::MetaData)->version;
    versions->battleVersion = Decode<BattleConfig>(UploadFileType::BattleData)->Version;
    return versions;
}

String DesignFiles::ConfigId() const {
    return Decode<CarConfig>(UploadFileType::ShareData)->ConfigInfo->Id;
}

void DesignFiles::Install() const {
    ConfigData::SetMetaFileCollection(Decode<MetaFileCollection>(UploadFileType::MetaData));
    ConfigData::SetCarConfig(Decode<CarConfig>(UploadFileType::ShareData));
    ConfigData::SetBattleConfig(Decode<BattleConfig>(UploadFileType::BattleData));
    ConfigData::MergeDataFile();
}

}  // namespace standin
