/*
 * Checks what the engine reads from the device and the desktop around it. The tests on the fixture
 * call Device, Uuid, Desktop and Preferences directly, and use Restart to show what outlives a
 * run. Environment variables are the shared state: a scope guard sets them for one case and puts
 * them back. The last test needs no engine and drives a line reader through a pipe.
 */
#include "engine/platform/device.h"

#include <cstdlib>

#include <unistd.h>

#include "engine/platform/desktop.h"
#include "engine/platform/files.h"
#include "engine/platform/line_reader.h"
#include "engine/platform/preferences.h"
#include "engine/platform/uuid.h"
#include "tests/support/engine_test.h"

namespace {

using namespace engine;

using DeviceTest = test::EngineTest;

// The old value is copied, because setenv may overwrite what getenv pointed to. The name is kept
// as a bare pointer, so it must outlive the guard, as string literals do.
class ScopedVariable {
public:
    ScopedVariable(const char* name, const char* value) : _name(name) {
        if (const char* old = std::getenv(name)) _old = old;
        setenv(name, value, 1);
    }
    // A variable that was unset before is removed again rather than left empty, which programs can
    // tell apart.
    ~ScopedVariable() { _old ? setenv(_name, _old->c_str(), 1) : unsetenv(_name); }

private:
    const char* _name;
    std::optional<std::string> _old;
};

TEST_F(DeviceTest, TheIdOutlastsRestartsAndTheLossOfEitherCopy) {
    const auto id = Device::Id();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));
    Restart();
    // The first text cannot be an id at all. The second has the right form but the wrong value, so
    // a check of the form alone would accept it.
    for (const auto& damaged : {std::string("junk"), std::string(32, 'a')}) {
        Files::Write(DataFolder.Path() / "device-id", damaged);
        Restart();
        EXPECT_EQ(Device::Id(), id);
    }
    Preferences::DeleteAll();
    Restart();
    EXPECT_EQ(Device::Id(), id);
}

TEST_F(DeviceTest, TheIdNeverStandsInTheLog) {
    const auto id = Device::Id();
    // The id occurs twice, and both must go while the text around them stays.
    Log::Warning("Car {}-7 and car {}-8 have no picture", id, id);
    EXPECT_EQ(Errors.CountMessages("Car -7 and car -8 have no picture"), 1);
}

TEST_F(DeviceTest, UuidsDifferUnlessSeededAlike) {
    EXPECT_NE(Uuid::New(), Uuid::New());
    Uuid::Seed(3);
    const auto first = Uuid::New();
    EXPECT_THAT(first, testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    EXPECT_NE(Uuid::New(), first);
    // The same seed starts the same sequence again, so the first value after it must return.
    Uuid::Seed(3);
    EXPECT_EQ(Uuid::New(), first);
}

TEST_F(DeviceTest, FactsComeFromTheSystem) {
    for (const auto& [name, expected] : {std::pair{"vi_VN.UTF-8", "vi/VN"}, {"de", "de/"}, {"C.UTF-8", "en/"}}) {
        const ScopedVariable locale("LC_ALL", name);
        EXPECT_EQ(Device::Language() + "/" + Device::Region(), expected);
    }
    // A POSIX rule: one hour ahead of UTC, two in summer. Midnight UTC thus becomes 1:00 in
    // January and 2:00 in July.
    const ScopedVariable zone("TZ", "CET-1CEST,M3.5.0,M10.5.0");
    EXPECT_EQ(Device::ToLocalTime(DateTime(2024, 1, 1)), DateTime(2024, 1, 1, 1));
    EXPECT_EQ(Device::ToLocalTime(DateTime(2024, 7, 1)), DateTime(2024, 7, 1, 2));
    EXPECT_GT(Device::MemoryMegabytes(), 100);
    EXPECT_NE(Device::Model(), "");
}

TEST_F(DeviceTest, OnlyWebMailAndStoreLinksAreOpened) {
    std::vector<std::string> opened;
    Desktop::OnUrlOpened() += [&](const std::string& url) { opened.push_back(url); };
    for (const auto* url : {"", "file:///bin/sh", "--help", "/tmp/run.desktop", "https://a\n",
                            "HTTPS://example.com/?a=1&b", "mailto:a@example.com"}) {
        Desktop::OpenUrl(url);
    }
    // The scheme counts in capitals too, while a line break spoils an otherwise allowed link.
    EXPECT_THAT(opened, testing::ElementsAre("HTTPS://example.com/?a=1&b", "mailto:a@example.com"));

    Desktop::SetClipboardText("ROOM42");
    EXPECT_EQ(Desktop::ClipboardText(), "ROOM42");
}

TEST(LineReaders, GiveWholeLinesWithoutWaiting) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const auto send = [&](std::string_view text) { ASSERT_GT(write(ends[1], text.data(), text.size()), 0); };
    LineReader reader(ends[0]);

    send("he");
    EXPECT_FALSE(reader.ReadLine());
    // This completes "help", whose carriage return is dropped, then gives an empty line. "last"
    // has no line end yet and must wait.
    send("lp\r\n\nlast");
    EXPECT_EQ(reader.ReadLine(), "help");
    EXPECT_EQ(reader.ReadLine(), "");
    EXPECT_FALSE(reader.ReadLine() || reader.HasEnded());

    // Once the writing end is closed no more can come, so the unfinished rest counts as a line.
    close(ends[1]);
    EXPECT_EQ(reader.ReadLine(), "last");
    EXPECT_TRUE(reader.HasEnded());
    close(ends[0]);
}

}  // namespace
