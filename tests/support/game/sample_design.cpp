/*
 * Reads the raw entries of the built content pack into memory once per program and decodes three
 * of them into the global configuration. The bytes are shared by all callers, but the records are
 * decoded anew on each install, so a test's changes to them do not reach the next one.
 */
#include "tests/support/game/sample_design.h"

#include <map>

#include "data/config/config_store.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/content/pack.h"
#include "engine/platform/platform.h"

namespace test {
namespace {

/// From the built content, since compiling them takes seconds under the sanitizers.
std::map<std::string, engine::Bytes> ReadSampleDesign() {
    const engine::Pack pack(engine::Platform::ReadOnlyFolder() / "content/main.pack");
    std::map<std::string, engine::Bytes> files;
    for (const auto& item : pack.Items()) {
        if (item.Kind == engine::EntryKind::Raw) files[item.Key] = pack.Read(item).Payload;
    }
    return files;
}

template <class Root>
engine::Shared<Root> DecodeSample(const std::string& name) {
    return data::ProtobufSerializer::Deserialize<engine::Shared<Root>>(SampleDesignFile(name));
}

}  // namespace

const engine::Bytes& SampleDesignFile(const std::string& name) {
    // Filled on the first call and kept until the program ends, so the returned references stay
    // valid. An unknown name makes `at` throw.
    static const auto files = ReadSampleDesign();
    return files.at(name);
}

void InstallSampleDesign() {
    data::ConfigData::SetMetaFileCollection(DecodeSample<data::MetaFileCollection>("meta_collection.bytes"));
    data::ConfigData::SetCarConfig(DecodeSample<data::CarConfig>("shared_data.bytes"));
    data::ConfigData::SetBattleConfig(DecodeSample<data::BattleConfig>("battle_data.bytes"));
    data::ConfigData::MergeDataFile();
}

}  // namespace test
