/*
 * Checks that saved data survives restarts, damage, failed writes and a second user. Tests put
 * files into the fixture's data folder by hand, then let Files, Preferences or Platform find them,
 * with Restart standing for the end of one run and the start of the next. Preferences are read on
 * first use, so damage must be written before the first question or before a restart. The files
 * "preferences", "preferences.previous" and "preferences.damaged" are the state that the
 * preference tests share with the engine.
 */
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/application.h"
#include "engine/platform/file_lock.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/preferences.h"
#include "engine/text/strings.h"
#include "tests/support/engine_test.h"

namespace {

using namespace engine;

class StorageTest : public test::EngineTest {
protected:
    Files::Path PathOf(std::string_view name) const { return DataFolder.Path() / name; }
};

TEST_F(StorageTest, FilesAreWrittenWholeAndLeaveNothingAside) {
    const auto path = PathOf("deep/save");
    const Bytes large(100'000, 0);
    Files::Write(path, large);
    EXPECT_EQ(Files::ReadBytes(path), large);
    Files::Write(path, "new");
    Files::Append(path, "er");
    EXPECT_EQ(Files::ReadText(path), "newer");
    // Replacing and appending must leave no helper file beside the target.
    EXPECT_EQ(Files::InFolder(PathOf("deep")), std::vector{path});

    EXPECT_THROW(Files::Write(PathOf("deep"), "over a folder"), IoError);
    // Folders are not listed, so an empty result means that the failed write left no file behind.
    EXPECT_TRUE(Files::InFolder(DataFolder.Path()).empty());
    EXPECT_THROW(Files::ReadText(PathOf("deep")), IoError);

    EXPECT_TRUE(Files::Delete(path));
    // The result tells whether there was a file to delete; a missing one is no error, unlike
    // reading it.
    EXPECT_FALSE(Files::Delete(path));
    EXPECT_THROW(Files::ReadText(path), IoError);
    EXPECT_TRUE(Files::InFolder(PathOf("missing")).empty());
}

TEST_F(StorageTest, PlainNamesCannotLeaveTheirFolder) {
    for (const auto* name : {"", ".", "..", "../a", "/etc", "a\\b", "a\n"})
        EXPECT_FALSE(Files::IsPlainFileName(name)) << name;
    // The length is given because the text holds a zero byte, at which a plain C string would end
    // and read as "..".
    EXPECT_FALSE(Files::IsPlainFileName({"..\0x", 4}));
    EXPECT_TRUE(Files::IsPlainFileName("bản đồ..v2.bundle"));
}

TEST_F(StorageTest, PreferencesSurviveARestartWithTheirTypes) {
    // Space, line break and percent sign would each upset a format of lines and words if they were
    // not escaped.
    Preferences::SetString("a key", "two\nlines, 100% é");
    Preferences::SetString("empty", "");
    Preferences::SetFloat("third", 1 / 3.0f);
    Preferences::SetInt("gone", 1);
    Preferences::DeleteKey("gone");
    // Runs during the restart, so the last save must come after the quit listeners.
    Application::OnQuit() += [] { Preferences::SetInt("late", -7); };
    Restart();

    EXPECT_EQ(Preferences::GetString("a key"), "two\nlines, 100% é");
    EXPECT_EQ(Preferences::GetString("empty", "fallback"), "");
    EXPECT_EQ(Preferences::GetFloat("third"), 1 / 3.0f);
    EXPECT_EQ(Preferences::GetInt("late"), -7);
    // A value is not converted between types: asked for as a float, the integer gives the
    // fallback.
    EXPECT_EQ(Preferences::GetFloat("late", 2), 2);
    EXPECT_FALSE(Preferences::HasKey("gone"));
}

TEST_F(StorageTest, APauseSavesPreferencesEvenThoseThatItsListenersSet) {
    Preferences::SetInt("early", 1);
    EXPECT_FALSE(Files::Exists(PathOf("preferences")));
    Application::SetPaused(true);
    EXPECT_THAT(Files::ReadText(PathOf("preferences")), testing::EndsWith("\nint early 1\n"));
    // While paused the app may be ended without notice, so a change reaches the file at once, with
    // no call to save.
    Preferences::SetInt("late", 2);
    EXPECT_THAT(Files::ReadText(PathOf("preferences")), testing::EndsWith("\nint early 1\nint late 2\n"));
}

TEST_F(StorageTest, DamagedPreferencesLoseOnlyTheirBadLines) {
    // The last line lacks its line break, so "12" might be the start of a longer number and is
    // dropped. With no earlier save to turn to, the good lines are kept and the whole text is set
    // aside.
    const std::string damaged = "int first 1\n\xFF\x01junk\ntext bad %G\nint second 2\nint cut 12";
    Files::Write(PathOf("preferences"), damaged);
    EXPECT_EQ(Preferences::GetInt("first"), 1);
    EXPECT_FALSE(Preferences::HasKey("bad") || Preferences::HasKey("cut"));
    EXPECT_EQ(Files::ReadText(PathOf("preferences.damaged")), damaged);
    Restart();
    EXPECT_EQ(Preferences::GetInt("second"), 2);
}

TEST_F(StorageTest, PreferencesThatAreDamagedOrMissingGiveWayToTheSaveBefore) {
    Preferences::SetString("account", "a1");
    Preferences::Save();
    Preferences::SetInt("last", 1);
    Preferences::Save();
    const auto whole = Files::ReadText(PathOf("preferences"));
    // The second save moved the first one here, so this copy knows the account but not "last".
    const auto before = Files::ReadText(PathOf("preferences.previous"));
    // Still well formed line by line, with one value altered. Reading the lines alone would not
    // notice it.
    const auto changed = Strings::Replace(whole, "a1", "a2");
    for (const auto& damaged :
         {changed, whole.substr(0, whole.size() - 11), std::string(whole.size(), '\0'), std::string()}) {
        // The cut of 11 characters takes away exactly "int last 1" and its line break, so the rest
        // ends cleanly and still must be refused. Both files are set afresh in each round, since a
        // restart may write them.
        Files::Write(PathOf("preferences"), damaged);
        Files::Write(PathOf("preferences.previous"), before);
        Restart();
        EXPECT_EQ(Preferences::GetString("account"), "a1") << damaged;
        EXPECT_FALSE(Preferences::HasKey("last"));
    }
    Files::Move(PathOf("preferences"), PathOf("preferences.previous"));
    Restart();
    EXPECT_EQ(Preferences::GetString("account"), "a1");
}

TEST_F(StorageTest, AFolderHasOneUserAtATimeAndAWriteThatWasCutOffLeavesNothing) {
    Files::Write(PathOf("Account1/.unfinished-a1b2c3"), "half");
    Platform::ClaimPersistentFolder();
    EXPECT_TRUE(Files::InFolder(PathOf("Account1")).empty());
    EXPECT_TRUE(FolderClaim::IsHeld(DataFolder.Path()));
    // The restart must give up the claim, or the second one would find the folder in use.
    Restart();
    Platform::ClaimPersistentFolder();
}

TEST_F(StorageTest, AFileOfAnotherUserEndsTheStartBeforeItCountsAsDamaged) {
    Files::Write(PathOf("Account1/save"), "theirs");
    std::filesystem::permissions(PathOf("Account1/save"), std::filesystem::perms::none);
    // Giving up the superuser's rights cannot be undone, so it happens in a child process. The
    // child leaves through _exit, which skips the fixture's clean-up that belongs to the parent,
    // and reports in its exit code: 1 for a failed expectation, 2 if the rights could not be
    // dropped.
    const auto child = fork();
    if (child == 0) {
        constexpr uid_t nobody = 65534;
        if (getuid() == 0 && setuid(nobody) != 0) _exit(2);  // Nothing is closed to the superuser.
        EXPECT_THROW(Platform::ClaimPersistentFolder(), IoError);
        _exit(HasFailure() ? 1 : 0);
    }
    // Starts as a failure, so that a wait that does not succeed cannot pass for a good exit.
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
}

TEST_F(StorageTest, AFailedSaveIsLoggedAndTriedAgain) {
    // Makes a folder with something in it where the file should go, so the save has to fail.
    Files::Write(PathOf("preferences/in the way"), "");
    Preferences::SetInt("kept", 1);
    Preferences::Save();
    Errors.Expect("Saving the preferences");
    Files::DeleteFolder(PathOf("preferences"));
    Restart();
    EXPECT_EQ(Preferences::GetInt("kept"), 1);
}

}  // namespace
