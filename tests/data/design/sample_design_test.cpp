#include "tests/support/game/sample_design.h"

#include <cstdlib>

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "data/records/roots/scheduler_config.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/platform/files.h"
#include "tests/support/temporary_folder.h"

namespace data {
namespace {

template <class Root>
void ExpectWellFormed(const std::string& name) {
    const Bytes& file = test::SampleDesignFile(name);
    EXPECT_FALSE(file.empty()) << name;
    EXPECT_TRUE(ProtobufSerializer::Serialize(ProtobufSerializer::Deserialize<Shared<Root>>(file)) == file) << name;

    const test::TemporaryFolder folder;
    const auto path = folder.Path() / name;
    Files::Write(path, file);
    EXPECT_EQ(std::system(fmt::format("protoc --decode_raw < '{}' > /dev/null", path.string()).c_str()), 0) << name;
}

TEST(SampleDesignFiles, AreProtocolBuffersThatEncodeBackToTheSameBytes) {
    ExpectWellFormed<CarConfig>("shared_data.bytes");
    ExpectWellFormed<BattleConfig>("battle_data.bytes");
    ExpectWellFormed<MetaFileCollection>("meta_collection.bytes");
    ExpectWellFormed<SchedulerConfig>("scheduler_data.bytes");
}

}  // namespace
}  // namespace data
