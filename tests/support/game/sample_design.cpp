#include "tests/support/game/sample_design.h"

#include <map>

#include "data/config/config_store.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "pipeline/core/build.h"

namespace test {
namespace {

std::map<std::string, engine::Bytes> CompileSampleDesign() {
    pipeline::Library library;
    std::map<std::string, engine::Bytes> files;
    for (auto& entry : pipeline::Compile(pipeline::SourceTree("content/design"), library)) {
        if (entry.Kind == engine::EntryKind::Raw) files[entry.Key] = std::move(entry.Payload);
    }
    return files;
}

template <class Root>
engine::Shared<Root> DecodeSample(const std::string& name) {
    return data::ProtobufSerializer::Deserialize<engine::Shared<Root>>(SampleDesignFile(name));
}

}  // namespace

const engine::Bytes& SampleDesignFile(const std::string& name) {
    static const auto files = CompileSampleDesign();
    return files.at(name);
}

void InstallSampleDesign() {
    data::ConfigData::SetMetaFileCollection(DecodeSample<data::MetaFileCollection>("meta_collection.bytes"));
    data::ConfigData::SetCarConfig(DecodeSample<data::CarConfig>("shared_data.bytes"));
    data::ConfigData::SetBattleConfig(DecodeSample<data::BattleConfig>("battle_data.bytes"));
    data::ConfigData::MergeDataFile();
}

}  // namespace test
