/*
 * Runs the file server helpers and the panel's configuration download against a local FTP server
 * that serves a temporary folder. The port and the login reach the helpers through
 * file_server.json in the data folder, so a test changes the login by writing that file again.
 * Test files are put straight into the served folder, and a limit on the bytes sent breaks a
 * transfer off half way. The later tests press the panel's button instead of calling the helpers,
 * and judge by the notice and by the files left in the data folder.
 */
#include <chrono>

#include "data/device/combined_file.h"
#include "data/device/config_helper.h"
#include "data/records/account/meta_file.h"
#include "data/records/race/battle_config.h"
#include "data/records/roots/car_config.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/json/json.h"
#include "engine/text/encoding.h"
#include "standin/file_front.h"
#include "tests/tools/tester_panel.h"
#include "tools/file_server/ftp_utilities.h"

namespace tools {
namespace {

using testing::ElementsAre;

class FileServerTest : public TesterPanelTest {
protected:
    // The order matters: the settings hold the server's port, so the server must exist before they
    // are written, and both are there before the base class starts the game.
    void SetUp() override {
        std::filesystem::create_directories(Folder);
        Server.emplace(ServerData.Path() / "served", standin::FileLogin{"tester", "secret"});
        LogInWith("secret");
        TesterPanelTest::SetUp();
    }

    // Replaces the whole settings file. The next call to a helper already uses the new login, so a
    // test can switch in mid-course. The server must be running, since its port is read here.
    void LogInWith(const std::string& password, const std::string& configTarget = "") {
        const Json settings = Json::Members{{"Port", Server->Port()},
                                            {"GameAcronymName", "game"},
                                            {"User", "tester"},
                                            {"Password", password},
                                            {"ConfigTarget", configTarget}};
        Files::Write(DataFolder.Path() / "file_server.json", settings.ToString());
    }

    // Writes past the server, straight into the folder it serves. The time is set after the
    // content because writing would set it to now again.
    void Put(const std::string& name, const Bytes& content, int minutesAgo = 0) {
        Files::Write(Folder / name, content);
        std::filesystem::last_write_time(
            Folder / name, std::filesystem::file_time_type::clock::now() - std::chrono::minutes(minutesAgo));
    }

    // Stands before the two members below: Folder is built from its path, and the server,
    // destroyed first, is gone before the folder it serves.
    test::TemporaryFolder ServerData;
    const Files::Path Folder = ServerData.Path() / "served" / "game" / "Config" / "Nightly";
    // Optional because it is made only in SetUp, and because a test can reset it to take the
    // server away.
    std::optional<standin::FileFront> Server;
};

TEST_F(FileServerTest, KeepsFilesAndListsTheNewestFirst) {
    using namespace FTPUtilities;
    EXPECT_TRUE(Await(CreateDirectoryOnFtp("Config/Other")));
    // The folder exists by now, and making it again counts as a failure.
    EXPECT_FALSE(Await(CreateDirectoryOnFtp("Config/Other")));
    EXPECT_TRUE(Await(CheckDirectoryExists("Config/Other")));
    EXPECT_FALSE(Await(CheckDirectoryExists("Config/None")));
    // From served/game, two steps up lead to this very file. It does exist, so the false answer is
    // not due to a missing file.
    Files::Write(ServerData.Path() / "private", std::string_view("x"));
    EXPECT_FALSE(Await(CheckFileExists("../../private")));
    Put("old.bin", {1}, 60 * 13);  // So the clock's half of the day counts.
    Put("new.bin", {2}, 2);
    Put("notes", {3}, 90);

    const auto local = DataFolder.Path() / "local.bin";
    // A transfer in text mode could change the line end. The zero and the 255 show that the bytes
    // are not treated as text either.
    Files::Write(local, Bytes{0, '\r', '\n', 255});
    EXPECT_TRUE(Await(UploadFileToFtp(local, "Config/Nightly/my file.bin")).State);
    EXPECT_TRUE(Await(CheckFileExists("Config/Nightly/my file.bin")));
    EXPECT_TRUE(Await(DownloadFileFromFtp("Config/Nightly/my file.bin", DataFolder.Path() / "back.bin")).State);
    EXPECT_EQ(Files::ReadBytes(DataFolder.Path() / "back.bin"), Files::ReadBytes(local));
    // It also has to go before the listing below, where it would be the newest file.
    EXPECT_EQ(Await(RemoveFileFromFtp("Config/Nightly/my file.bin")).Message,
              "File 'Config/Nightly/my file.bin' deleted successfully");
    EXPECT_FALSE(Await(CheckFileExists("Config/Nightly/my file.bin")));

    EXPECT_THAT(Await(GetFilesAndSortByDate("Config/Nightly")), ElementsAre("new.bin", "notes", "old.bin"));
    EXPECT_EQ(Await(GetLatestFileInDirectory("Config/Nightly")), "new.bin");
    // All three entries are plain files; the one given as a folder is the one without an
    // extension.
    EXPECT_THAT(Await(GetFoldersInDirectory("Config/Nightly")), ElementsAre("notes"));
    EXPECT_EQ(Await(GetCICDName()), "");
}

TEST_F(FileServerTest, AFailedDownloadLeavesTheOldFile) {
    const auto local = DataFolder.Path() / "kept.bin";
    Files::Write(local, std::string_view("old"));
    Put("new.bin", Bytes(5000, 'x'));
    const auto download = [&] { return Await(FTPUtilities::DownloadFileFromFtp("Config/Nightly/new.bin", local)); };

    // The download breaks off after 100 of 5000 bytes, and the part that came must not reach the
    // local file.
    Server->MostBytesSent = 100;
    EXPECT_FALSE(download().State);
    // The whole file fits again, so the next failure can only come from the login.
    Server->MostBytesSent = 5000;
    LogInWith("wrong");
    EXPECT_EQ(download().Message, "530 The login is wrong");
    // The same refusal that a download reports in its result reaches the caller of this check as
    // an exception.
    EXPECT_THROW(Await(FTPUtilities::CheckFileExists("Config/Nightly/new.bin")), IoError);
    EXPECT_EQ(Files::ReadText(local), "old");

    LogInWith("secret");
    EXPECT_TRUE(download().State);
    EXPECT_EQ(Files::Size(local), 5000);
}

TEST_F(FileServerTest, ACombinedFileIsSplitWholeOrNotAtAll) {
    const auto path = [&](const char* name) { return DataFolder.Path() / name; };
    Files::Write(path("a"), std::string_view("first"));
    Files::Write(path("b"), std::string_view(""));
    FTPUtilities::CombineFiles({path("a"), path("b")}, path("both"));
    // Each part is its length in four bytes, lowest first, and then its content. An empty file
    // still takes four bytes, so the whole is 4 + 5 + 4 = 13 bytes long.
    EXPECT_EQ(Files::ReadBytes(path("both")), (Bytes{5, 0, 0, 0, 'f', 'i', 'r', 's', 't', 0, 0, 0, 0}));
    EXPECT_TRUE(FTPUtilities::SplitFile(path("both"), {path("c"), path("d")}).State);
    EXPECT_EQ(Files::ReadText(path("c")), "first");
    EXPECT_EQ(Files::ReadText(path("d")), "");

    // The second length is wrong in three ways: it promises two bytes where one follows, it is the
    // largest that four bytes can hold, or it breaks off after two of its own four bytes.
    for (const auto& broken : {Bytes{1, 0, 0, 0, 'x', 2, 0, 0, 0, 'y'}, Bytes{1, 0, 0, 0, 'x', 255, 255, 255, 255},
                               Bytes{1, 0, 0, 0, 'x', 0, 0}}) {
        Files::Write(path("both"), broken);
        EXPECT_FALSE(FTPUtilities::SplitFile(path("both"), {path("c"), path("d")}).State);
        // The first part is whole in all three cases, yet "x" is not written: nothing is stored
        // until the entire file has proved sound.
        EXPECT_EQ(Files::ReadText(path("c")), "first");
    }
}

// Adds the three design files as JSON, the form in which the server keeps them. They are made when
// the fixture is built, before SetUp runs.
class ConfigDownloadTest : public FileServerTest {
protected:
    // Goes from the sample's bytes to an object and on to JSON. The download goes the other way,
    // so its result can be compared with the sample byte for byte.
    template <class Root>
    static Bytes JsonOf(const std::string& file) {
        const auto bytes = New<Bytes>(test::SampleDesignFile(file));
        return BytesOf(ConfigHelper::InstanceToJsonString(ConfigHelper::ByteArrayToInstance<Shared<Root>>(bytes)));
    }

    /// Opens the panel if need be, and gives the notice that follows a press of its button.
    std::string Download() {
        if (!ScreenReader::Find("Panel")) {
            PressKey(Key::F12);
            RunSeconds(1);
        }
        Named<Button>("DownloadButton")->Click();
        // Waits for the button as well as the notice, since a further press does nothing while the
        // button is still disabled.
        EXPECT_TRUE(
            RunUntil([] { return ScreenReader::Find("Notice") && Named<Button>("DownloadButton")->IsInteractable(); }));
        const auto notice = Named<Text>("Notice")->GetText();
        // Otherwise the next call would find this notice and take it for its own.
        RunSeconds(4);  // It goes.
        return notice;
    }

    const Bytes CarData = JsonOf<CarConfig>("shared_data.bytes");
    const Bytes Battle = JsonOf<BattleConfig>("battle_data.bytes");
    const Bytes Meta = JsonOf<MetaFileCollection>("meta_collection.bytes");
};

TEST_F(ConfigDownloadTest, ReplacesTheThreeFiles) {
    Put("a.bin", CombinedFile::Combine({CarData, Battle, Meta}));
    EXPECT_EQ(Download(), "Dowload Config thành công\nKhởi động lại game để áp dụng thay đổi");
    for (const auto* const file : {"shared_data.bytes", "battle_data.bytes", "meta_collection.bytes"})
        EXPECT_EQ(Files::ReadBytes(DataFolder.Path() / file), test::SampleDesignFile(file));
    // The JSON files are kept too, named after the combined file they came from: a.bin gives the
    // ending _a.
    for (const auto* const file : {"sharedData_a.json", "battleData_a.json", "metaData_a.json"})
        EXPECT_TRUE(Files::Exists(DataFolder.Path() / file));
    EXPECT_FALSE(std::filesystem::exists(DataFolder.Path() / "config_download"));

    const auto other = DataFolder.Path() / "source";
    LogInWith("secret", other.string());
    Download();
    EXPECT_EQ(Files::InFolder(other).size(), 3);
}

TEST_F(ConfigDownloadTest, AFailureGivesANoticeAndChangesNoFile) {
    const auto whole = CombinedFile::Combine({CarData, Battle, Meta});
    Put("a.bin", whole);
    EXPECT_EQ(Download().substr(0, 6), "Dowloa");
    // From here on any write to this file would show, because a download would replace "mine".
    const auto shared = DataFolder.Path() / "shared_data.bytes";
    Files::Write(shared, std::string_view("mine"));

    const auto expectFailure = [&](std::string_view reason) {
        EXPECT_THAT(Download(), testing::HasSubstr(std::string(reason)));
        EXPECT_EQ(Files::ReadText(shared), "mine");
    };
    Server->MostBytesSent = 1000;
    expectFailure("stays as it was");
    // The transfer is whole again, so the following failures come from the content.
    Server->MostBytesSent = whole.size();

    // The third length now promises one byte more than there is. The notice counts the files from
    // 1.
    Put("a.bin", Bytes(whole.begin(), whole.end() - 1));
    expectFailure("The length of file 3 is wrong");

    Put("a.bin", CombinedFile::Combine({CarData, BytesOf("no JSON"), Meta}));
    expectFailure("stays as it was");
    Errors.Expect("The text is not valid JSON");
    // This is valid JSON but holds no configuration. The car data before it is good in both cases
    // and still is not stored, so all three are checked before the first is replaced.
    Put("a.bin", CombinedFile::Combine({CarData, BytesOf("{}"), Meta}));
    expectFailure("battleData_a.json is no configuration");

    LogInWith("wrong");
    expectFailure("530");
    LogInWith("secret");
    // The panel has stayed open and asks for the name it already had, although the folder is now
    // empty.
    Files::Delete(Folder / "a.bin");
    expectFailure("File Path : Config/Nightly/a.bin không tồn tại");
    // Comes last, because LogInWith needs the server's port.
    Server.reset();
    expectFailure("stays as it was");
}

TEST_F(ConfigDownloadTest, ANameThatLeadsOutOfTheFolderIsRefused) {
    // Where a backslash does not separate folders, this is one odd name within the served folder,
    // and the server lists it like any other.
    Put("..\\evil.bin", {1});
    EXPECT_THAT(Download(), testing::HasSubstr("a name that may not be used"));
}

}  // namespace
}  // namespace tools
