/*
 * Feeds object files, text, preferences, command line arguments and console input with good and
 * damaged data, and checks that each kind of failure can be told from the others. File calls
 * report trouble by an exception or an empty result, depending on the call. Command line and
 * console problems are logged and skipped, so that the entries after them still count.
 */
#include <array>

#include <unistd.h>

#include "common/console/command_line.h"
#include "common/files/json_preferences.h"
#include "common/files/object_file.h"
#include "engine/core/describe.h"
#include "engine/platform/files.h"
#include "tests/common/trace.h"
#include "tests/support/engine_test.h"

namespace common {
namespace {

using namespace DeviceFileHelper;

struct Pass {
    DESCRIBED(Pass);
    String Key;
};
DESCRIBE(Pass, FIELD(Key));

// Has the same field as Pass and a name that starts with "Pass", so only a comparison of the whole
// type name tells the two apart.
struct PassBook {
    DESCRIBED(PassBook);
    String Key;
};
DESCRIBE(PassBook, FIELD(Key));

using FileTest = test::EngineTest;
using ConsoleTest = test::EngineTest;

TEST_F(FileTest, AnObjectFileTellsNullWrongTypeAndCorruptionApart) {
    SaveAsByte(New<Pass>({.Key = "khóa"}), "pass", true);
    // Read before the extra bytes are appended, because the truncation loop below needs the exact
    // valid content.
    const auto whole = Files::ReadText(GetDataPath("pass"));
    Files::Append(GetDataPath("pass"), "left over");
    // Bytes after the end of the object are ignored.
    EXPECT_EQ(ReadBinaryObject<Pass>("pass", true)->Key, "khóa");
    EXPECT_THROW(ReadBinaryObject<PassBook>("pass", true), InvalidCastError);
    EXPECT_THROW(ReadBinaryObject<Pass>("missing", true), IoError);

    SaveAsByte(Shared<Pass>(), "pass", true);
    // A stored null carries no type that could clash, so reading it as another type gives null
    // instead of a cast error.
    EXPECT_FALSE(ReadBinaryObject<PassBook>("pass", true));

    // Tries each shorter prefix, from the empty file to one byte short of complete. All must fail
    // as bad format, never as a half-filled object.
    for (std::size_t length = 0; length < whole.size(); ++length) {
        WriteTextToFile("pass", whole.substr(0, length));
        EXPECT_THROW(ReadBinaryObject<Pass>("pass", true), FormatError) << length;
    }
}

TEST_F(FileTest, BytesTextAndPreferencesComeBack) {
    EXPECT_FALSE(LoadBinaryFromFile("new/bytes"));
    // Must come before the binary write: writing text does not create the missing folder, whereas
    // the binary write does.
    EXPECT_THROW(WriteTextToFile("new/text", "a"), IoError);
    // The first three bytes are a UTF-8 byte order mark, which reading as text drops.
    WriteBinaryToFile("new/bytes", {0xEF, 0xBB, 0xBF, 'a'});
    EXPECT_EQ(LoadTextFromFile("new/bytes"), "a");
    DeleteFile("new/bytes");
    EXPECT_FALSE(LoadTextFromFile("new/bytes"));
    Errors.Expect("Error when read text file");

    EXPECT_FALSE(Helper::LoadPref<bool>("Seen"));
    Helper::SavePref("Seen", true);
    // Drops what is held in memory, so the value read next has to come from storage.
    Restart();
    EXPECT_TRUE(Helper::LoadPref<bool>("Seen"));
}

TEST_F(ConsoleTest, ABadArgumentIsSkippedWithoutShowingWhatItHolds) {
    // Decodes properly but holds JSON that breaks off inside a string. The next argument fails
    // earlier, as "!" is not a Base64 character. That makes the two logged errors; the PassBook
    // argument is passed over silently.
    const auto broken = ToBase64(BytesOf(R"({"Key": "secret)"));
    Platform::Configure(
        {.DataFolder = DataFolder.Path(),
         .Arguments = {"Pass=" + broken, "Pass=secret!", ConsoleExtensions::ConvertToCommandLineData(New<PassBook>()),
                       ConsoleExtensions::ConvertToCommandLineData(New<Pass>({.Key = "good"}))}});
    const auto passes = ConsoleExtensions::GetFromCommandLineData<Pass>();
    ASSERT_EQ(passes.Count(), 1);
    EXPECT_EQ(passes[0]->Key, "good");
    EXPECT_EQ(Errors.Expect("Failed to parse command line arg 'Pass'"), 2);
    // Neither the plain text nor its encoded form may reach the log.
    EXPECT_EQ(Errors.CountMessages("secret") + Errors.CountMessages(broken), 0);
}

TEST_F(ConsoleTest, TheReaderOutlastsBlankLinesAndFailingCommands) {
    std::array<int, 2> ends{};
    ASSERT_EQ(pipe(ends.data()), 0);
    const std::string_view typed = "\n   \nfail\nnothing\nhelp\n kick param=3  x=1 param=a=b \n";
    ASSERT_EQ(write(ends[1], typed.data(), typed.size()), std::ssize(typed));
    // Closing the write end gives the reader an end of input after the last line. The text is
    // short enough to fit in the pipe before anyone reads it.
    close(ends[1]);

    std::vector<std::string> kicked;
    ConsoleExtensions::RegisterCommand("fail", [](auto) { Explode(); });
    ConsoleExtensions::RegisterCommand("kick", [&](auto arguments) { kicked = arguments; }, "who");
    LineReader input(ends[0]);
    ConsoleExtensions::StartReadCommand(input);
    RunFrames(2);
    close(ends[0]);

    // Only values of "param" are passed on, in the order typed, and each is cut at its first
    // equals sign, so "a=b" stays whole.
    EXPECT_THAT(kicked, testing::ElementsAre("3", "a=b"));
    Errors.Expect("boom");
    Errors.Expect("Command 'nothing' not found!");
    EXPECT_EQ(Errors.CountMessages("Command: kick -param: who"), 1);
}

TEST_F(ConsoleTest, ListenersHearStampedLinesButNotTheirOwn) {
    std::vector<std::string> lines;
    ConsoleExtensions::OnLogMessageReceived() += [&](std::string line, std::string, ConsoleExtensions::LogType) {
        lines.push_back(line);
        // Logging from inside a listener must not call the listener again, or this would never
        // end.
        Log::Info("forwarded");
    };
    ConsoleExtensions::Log("");
    try {
        try {
            throw IoError("disk");
        } catch (...) {
            // Thrown inside the handler so that the disk error is attached to it; the log then
            // lists the outer exception before the inner one.
            std::throw_with_nested(Error("save"));
        }
    } catch (...) {
        ConsoleExtensions::LogFullException();
    }
    ConsoleExtensions::Dispose();
    // Only the exception was heard; the empty message did not reach the listener.
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_THAT(lines[0], testing::ContainsRegex(R"(^\[Error\] \[Time: ..:..:..\] Exception Type: )"));
    Errors.Expect("Message: save\nInnerException Type: IoError\nInnerException Message: disk\n");
}

}  // namespace
}  // namespace common
