#include "standin/design_files.h"

#include "data/config/config_store.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"

namespace standin {

template <class Root>
Shared<Root> DesignFiles::Decode(UploadFileType type) const {
    return ProtobufSerializer::Deserialize<Shared<Root>>(Read(type));
}

Bytes DesignFiles::Read(UploadFileType type) const {
    Require(_options.DesignFiles.contains(type), ReturnCode::NotFound);
    return _database.UploadedFile(type).value_or(_options.DesignFiles.at(type));
}

void DesignFiles::Replace(UploadFileType type, const Bytes& bytes) const {
    Require(_options.DesignFiles.contains(type) && !bytes.empty(), ReturnCode::InvalidArguments);
    _database.StoreUploadedFile(type, bytes);
    Versions();  // Throws for a file that does not decode, which undoes the call.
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
