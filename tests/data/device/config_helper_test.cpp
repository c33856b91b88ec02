/*
 * Exercises the ConfigHelper functions that move records between memory, protobuf bytes, JSON and
 * files. Raw reads and writes take names relative to the data folder, while the conversions are
 * given full paths from GetDataPath. Failures are either thrown or logged with a null result, and
 * the logged ones are checked through the fixture's Errors.
 */
#include "data/device/config_helper.h"

#include <filesystem>

#include "data/records/values/price.h"
#include "tests/data/wire/hex.h"
#include "tests/support/engine_test.h"

namespace data {
namespace {

using ConfigHelperTest = test::EngineTest;
using namespace ConfigHelper;

TEST_F(ConfigHelperTest, FilesAreReplacedWhole) {
    WriteBinaryToFile("sub/file", Hex("01 02 03"));
    // The second write is shorter, so bytes left over from the first would show. An empty file
    // loads as empty bytes, while a missing one gives null.
    WriteBinaryToFile("sub/file", Bytes());
    EXPECT_EQ(*LoadBinaryFromFile("sub/file", true), Bytes());

    DeleteFile("sub/file");
    // Deleting a file that is already gone must do no harm.
    DeleteFile("sub/file");
    EXPECT_FALSE(LoadBinaryFromFile("sub/file", true));
    Errors.Expect("sub/file is not exist");
}

TEST_F(ConfigHelperTest, ANameCannotLeadOutOfTheFolder) {
    WriteBinaryToFile("sub/kept", Hex("01"));
    // The first name leads back to a permitted file and is refused all the same: the form of the
    // name decides, not where it ends up.
    for (const auto& name :
         {std::string("sub/../sub/kept"), GetDataPath("sub/kept"), std::string("..\\kept"), std::string()}) {
        EXPECT_THROW(WriteBinaryToFile(name, Bytes()), ArgumentError) << name;
        EXPECT_FALSE(Exists(name, true));
        // Neither throws nor deletes; the last check finds the file still holding 01.
        DeleteFile(name);
    }
    EXPECT_EQ(*LoadBinaryFromFile("sub/kept", true), Hex("01"));
}

TEST_F(ConfigHelperTest, BadBytesThrowOrGiveNullByOperation) {
    // Field 2 with the value 1, then the tag of field 1 with its value cut off.
    const auto bad = New<Bytes>(Hex("10 01 08"));
    WriteBinaryToFile("bad", *bad);
    EXPECT_THROW(ProtobufDeserialize<Shared<Price>>(bad), FormatError);
    EXPECT_FALSE(ProtobufDeserialize<Shared<Price>>(nullptr));
    EXPECT_FALSE(BytesFileToInstance<Shared<Price>>(GetDataPath("bad")));
    EXPECT_FALSE(LoadFromLocal<Shared<Price>>(GetDataPath("bad")));
    EXPECT_FALSE(LoadFromLocal<Shared<Price>>(GetDataPath("missing")));
    EXPECT_FALSE(ProtobufSerialize(Shared<Price>()));
    // Comparing with 1 also catches a message that is logged twice.
    for (const auto* error :
         {"byteArray is null", "ByteArrayToInstance error", "Failed to load data", "File not found: "}) {
        EXPECT_EQ(Errors.Expect(error), 1);
    }
}

TEST_F(ConfigHelperTest, ConvertsBetweenJsonAndByteFiles) {
    InstanceToJson(New<Price>({.Gold = 150, .ProductId = "é"}), GetDataPath("first.json"));
    JsonFileToByteFile<Shared<Price>>(GetDataPath("first.json"), GetDataPath("price.bytes"));
    ByteFileToJsonFile<Shared<Price>>(GetDataPath("price.bytes"), GetDataPath("second.json"));
    // 10 is field 2 as a varint, and 96 01 is 22 + 128 = 150. 22 is field 4 with a length, here
    // the two UTF-8 bytes of "é".
    EXPECT_EQ(*LoadBinaryFromFile("price.bytes", true), Hex("10 96 01 22 02 C3 A9"));
    EXPECT_EQ(ReadTextFile(GetDataPath("second.json")), "{\n  \"Gold\": 150,\n  \"ProductId\": \"é\"\n}");

    // The missing folder is not created; the call logs an error and doesn't throw.
    InstanceToJson(New<Price>(), GetDataPath("missing/price.json"));
    Errors.Expect("Directory is not Valid");
}

TEST_F(ConfigHelperTest, SavingToLocalWritesBothFormsUnderTheRecordsName) {
    const auto exports = DataFolder.Path() / "Assets/StreamingAssets";
    std::filesystem::create_directories(exports);
    const auto workingFolder = std::filesystem::current_path();
    // The export goes to a path relative to the working folder, which belongs to the whole
    // process. It has to be put back, and EXPECT_NO_THROW lets that happen even if saving throws.
    std::filesystem::current_path(DataFolder.Path());
    EXPECT_NO_THROW(SaveToLocal(New<Price>({.Gold = 150})));
    std::filesystem::current_path(workingFolder);

    EXPECT_EQ(JsonFileToInstance<Shared<Price>>((exports / "Price_json").string())->Gold, 150);
    EXPECT_EQ(LoadFromLocal<Shared<Price>>((exports / "Price_bytes").string())->Gold, 150);
}

}  // namespace
}  // namespace data
