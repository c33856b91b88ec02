/*
 * Checks how offline data gets to disk and back when files are old, damaged, half written or owned
 * by several accounts. A test usually saves something, lets a frame, a pause or the quit write it,
 * changes the files by hand, restarts and compares what was loaded. The data folder, the current
 * account in Config and the queue of calls are shared state that outlives a restart. Player()
 * shows the state in the game, StoredGold() what is on disk.
 */
#include <atomic>
#include <csignal>
#include <random>

#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "data/device/config.h"
#include "engine/core/application.h"
#include "engine/text/encoding.h"
#include "net/offline/fetch_twins.h"
#include "tests/net/support/offline_test.h"

namespace net::LocalDatabaseManager {
namespace {

/// While it exists, a write breaks off after a few bytes.
class FullDisk {
public:
    // Growing a file past the limit raises SIGXFSZ, which by default ends the process. With the
    // signal ignored, the write fails with an error instead, which the code under test can handle.
    FullDisk() : _handler(std::signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &_limit);
        // Only the soft limit is lowered. A hard limit, once lowered, could not be raised again by
        // an ordinary process, and the destructor would fail to restore it.
        const rlimit small{30, _limit.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    ~FullDisk() {
        // The limit goes back before the handler does; in the other order, a write in between
        // could end the process.
        setrlimit(RLIMIT_FSIZE, &_limit);
        std::signal(SIGXFSZ, _handler);
    }

private:
    // Limit and handler belong to the whole process, so writes on worker threads fail too while
    // this exists.
    sighandler_t _handler;
    rlimit _limit{};
};

class DataFilesTest : public test::OfflineTest {
protected:
    Files::Path PathOf(const std::string& name) const { return DataFolder.Path() / name; }
    // Reads through a new DataFiles, so a save that still waits in memory does not show.
    std::int64_t StoredGold() const {
        return New<DataFiles>(DataFolder.Path())->LoadTData<Shared<PlayerData>>(DataFile::User)->Gold;
    }

    static void SaveGold(std::int64_t gold) {
        Player()->Gold = gold;
        SaveUserData(Player());
    }
};

TEST_F(DataFilesTest, FilesAreFramedOrPlain) {
    const Bytes emptyFrame{0, 1, 0, 0,  0, 255, 255, 255, 255, 1, 0, 0, 0, 0,
                           0, 0, 0, 15, 1, 0,   0,   0,   0,   0, 0, 0, 2, 11};
    // Earlier versions end with the frame, and ignore what follows it.
    EXPECT_EQ(Files::ReadText(PathOf("Data5.dat")), TextOf(emptyFrame) + "checksum 00000000");
    // Queued first, so that an empty queue after the restart must come from the bare frame written
    // over the file.
    QueueCall("first");
    Files::Write(PathOf("Data5.dat"), emptyFrame);
    RestartOffline();
    EXPECT_FALSE(IsNeedUpdate());

    const auto gift = New<GetDailyGiftResponseData>({.RewardDay = 3});
    SaveDailyGiftData(gift);
    RunFrames();
    EXPECT_EQ(Files::ReadBytes(PathOf("Data2.dat")), *ConfigHelper::ProtobufSerialize(gift));

    Files::Append(PathOf("Data7.dat"), "left over from a longer file");
    EXPECT_EQ(StoredGold(), 100);
}

TEST_F(DataFilesTest, TheLatestSaveIsWrittenByTheNextFrameOrAPauseOrTheQuit) {
    SaveUserData(New<PlayerData>({.Gold = 1}));
    SaveUserData(New<PlayerData>({.Gold = 2}));
    // Both saves still wait in memory, so the disk holds the 100 from the start. The next frame
    // writes the later one, 2.
    EXPECT_EQ(StoredGold(), 100);
    RunFrames();
    EXPECT_EQ(StoredGold(), 2);

    SaveGold(3);
    Application::SetPaused(true);
    EXPECT_EQ(StoredGold(), 3);

    SaveGold(4);
    RestartOffline();
    EXPECT_EQ(Player()->Gold, 4);
}

TEST_F(DataFilesTest, AnEmptiedMailBoxIsSavedToo) {
    // The full box comes first, so that the empty one has a stored mail to replace. An empty list
    // must not pass for nothing to save.
    for (const int count : {1, 0}) {
        SaveMailData(List<Shared<MailData>>(std::vector(count, New<MailData>())));
        RestartOffline();
        EXPECT_EQ(ConfigHelper::ProtobufDeserialize<List<Shared<MailData>>>(GetMailData()->data).Count(), count);
    }
}

TEST_F(DataFilesTest, UnreadableFilesAreSetAside) {
    const auto whole = Files::ReadText(PathOf("Data7.dat"));
    auto undecodable = whole;
    undecodable[27] = '\x07';
    int number = 0;
    // The cases are an empty file, one without its last byte, one without its first 27 bytes and
    // one with a changed byte at offset 27.
    for (const auto& damaged : {std::string(), whole.substr(0, whole.size() - 1), whole.substr(27), undecodable}) {
        Files::Write(PathOf("Data7.dat"), damaged);
        RestartOffline();
        EXPECT_EQ(Errors.Expect("LoadTData_error "), 1);
        EXPECT_EQ(Player()->Gold, 100);
        // The number rises with each damaged file, from unreadable1 to unreadable4, so none set
        // aside earlier is overwritten.
        EXPECT_EQ(Files::ReadText(PathOf(fmt::format("Data7.dat.unreadable{}", ++number))), damaged);
    }

    Files::Write(PathOf("Data5.dat"), "no frame");
    RestartOffline();
    Errors.Expect("does not begin with a frame");
    EXPECT_FALSE(IsNeedUpdate());
    EXPECT_EQ(Files::ReadText(PathOf("Data5.dat.unreadable1")), "no frame");

    // This file is read when GetFriend asks for it, so no restart is needed.
    Files::Write(PathOf("Data3.dat"), "\x07");
    EXPECT_FALSE(GetFriend()->data);
    EXPECT_EQ(Errors.Expect("DeserializeFile failed: "), 1);
    EXPECT_TRUE(Files::Exists(PathOf("Data3.dat.unreadable1")));
}

TEST_F(DataFilesTest, ADamagedFileGivesWayToTheSaveBefore) {
    const auto save = [&](std::int64_t gold) {
        SaveGold(gold);
        QueueCall(std::to_string(gold));
        RunFrames();
    };
    // Afterwards the files hold 3 gold and 3 calls, and their .previous copies hold 2 of each.
    for (int gold = 1; gold <= 3; ++gold) save(gold);
    for (const auto* const name : {"Data7.dat", "Data5.dat"}) {
        const auto whole = Files::ReadText(PathOf(name));
        const auto before = Files::ReadText(PathOf(name + std::string(".previous")));
        // Spreads the damage over the file: with 100 bytes the step is 11, and the places are 0,
        // 11 and so on up to 99.
        for (std::size_t place = 0; place < whole.size(); place += whole.size() / 9) {
            auto damaged = whole;
            damaged[place] ^= 4;
            Files::Write(PathOf(name), damaged);
            // The copy is put back as well, so that no round depends on what the restart before it
            // left behind.
            Files::Write(PathOf(name + std::string(".previous")), before);
            RestartOffline();
            // The damaged file may fall back by one save, to 2, but not to 1 or to the 100 of the
            // start. The other file may still give 3.
            EXPECT_THAT(Player()->Gold, testing::AnyOf(2, 3)) << place;
            EXPECT_THAT(Queue().Count(), testing::AnyOf(2, 3)) << place;
        }
    }
    Errors.Expect("The checksum is wrong");
    Errors.Expect("frame");
}

TEST_F(DataFilesTest, FailedWritesKeepThePreviousStateAndTheQueuedCall) {
    QueueCall("first");
    {
        // The scope ends before the restart, so the disk has room again by then. The call that
        // could not be written still gets there, while the failed save of the gold is not made up
        // for.
        const FullDisk full;
        SaveGold(7);
        QueueCall("second");
        RunFrames();
    }
    Errors.Expect("SaveUserData_error ");
    Errors.Expect("SaveTData_error: ");
    RestartOffline();
    EXPECT_EQ(Player()->Gold, 100);
    EXPECT_THAT(QueuedRoutes(), testing::ElementsAre("first", "second"));
}

TEST_F(DataFilesTest, EachAccountHasItsOwnFiles) {
    SaveUserData(New<PlayerData>({.Gold = 1, .AccountId = "ann"}));
    QueueCall("of ann");

    // Used as a path just as it stands, this name would lead out of the data folder.
    Config::SetAccountID("../bob");
    EXPECT_FALSE(StoredUserData());
    EXPECT_FALSE(IsNeedUpdate());
    SaveUserData(New<PlayerData>({.Gold = 2, .AccountId = "../bob"}));
    QueueCall("of bob");

    Config::SetAccountID("");
    RestartOffline();
    EXPECT_EQ(Player()->Gold, 2);
    // Removes the files of the current account alone; those of ann are still found below.
    DeleteAccountFiles();
    RestartOffline();
    EXPECT_FALSE(StoredUserData());
    EXPECT_FALSE(IsNeedUpdate());

    Config::SetAccountID("ann");
    EXPECT_EQ(Player()->Gold, 1);
    EXPECT_THAT(QueuedRoutes(), testing::ElementsAre("of ann"));
}

TEST_F(DataFilesTest, AccountsStayApartWhenTheirTableIsDamaged) {
    for (const auto* const account : {"ann", "bob"}) {
        Config::SetAccountID(account);
        SaveUserData(New<PlayerData>({.AccountId = account}));
        QueueCall(account);
    }
    RunFrames();
    Files::Write(PathOf("Accounts.dat"), "\x07");
    RestartOffline();

    // The order is reversed, so that accounts matched to files merely by their order would be
    // noticed.
    for (const auto* const account : {"bob", "ann"}) {
        Config::SetAccountID(account);
        EXPECT_EQ(Player()->AccountId, account);
        EXPECT_THAT(QueuedRoutes(), testing::ElementsAre(account));
    }
    EXPECT_EQ(Errors.Expect("The table of accounts is rebuilt"), 1);
}

// Add --gtest_repeat for a longer run.
TEST_F(DataFilesTest, AGameKilledWhileSavingStartsWithItsLastOrPreviousState) {
    constexpr int Kills = 10;
    using Counter = std::atomic<std::int64_t>;
    // A shared mapping stays common to both processes after the fork. Ordinary memory would be
    // copied, and the parent would never see the child's progress.
    auto* const savedGold =
        new (mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Counter;
    std::random_device randomness;
    const auto carId = CarId();

    for (int round = 0; round < Kills; ++round) {
        RunFrames(10);  // Worker threads, which the copy lacks, finish what they have begun.
        const auto goldBefore = *savedGold = Player()->Gold;
        const int queuedBefore = Queue().Count();
        const auto game = fork();
        ASSERT_GE(game, 0);
        // Endless, and entered by the child alone, since fork returns 0 there. Each turn adds one
        // call and one gold, and stores the counter only after the frame that writes them.
        while (game == 0) {
            QueueCall("earn");
            SaveGold(Player()->Gold + 1);
            RunFrames();
            *savedGold = Player()->Gold;
        }
        while (*savedGold == goldBefore && waitpid(game, nullptr, WNOHANG) == 0) usleep(100);
        // At least one save is complete by now, unless the child ended early. The random wait of
        // up to 8 ms lets the kill fall at different points of a save.
        usleep(randomness() % 8000);
        kill(game, SIGKILL);
        // Waits until the child is really gone, so that it cannot write while the restart reads.
        waitpid(game, nullptr, 0);

        RestartOffline();
        // The child may die after the files are written but before the counter is. With the
        // counter at 105, the files may hold 105 or 106.
        const auto isLastOrNext = testing::AnyOf(savedGold->load(), *savedGold + 1);
        EXPECT_EQ(CarId(), carId);
        EXPECT_GT(Player()->Gold, goldBefore);
        EXPECT_THAT(Player()->Gold, isLastOrNext);
        // The calls are turned into the same scale as the gold: with 103 gold and 3 calls before
        // and 5 calls now, 103 + 5 - 3 = 105. Gold and calls are in separate files, so one may be
        // a step ahead of the other.
        EXPECT_THAT(goldBefore + Queue().Count() - queuedBefore, isLastOrNext);
    }
    munmap(savedGold, sizeof(Counter));
}

}  // namespace
}  // namespace net::LocalDatabaseManager
