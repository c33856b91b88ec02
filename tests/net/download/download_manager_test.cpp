/*
 * The tests run DownloadManager against a host with scripted replies and check what is left: the
 * entry's state, the partial and final files, and the content that is mounted. Usually Serve
 * scripts the replies, Publish makes a bundle known, DownloadAll starts the queue and runs frames,
 * and ExpectInstalled checks a finished download. After a RestartGame the bundle is published
 * again before anything is fetched. TakeRequests returns the requests so far and clears them, so
 * an empty result later means that nothing new was asked for.
 */
#include <gmock/gmock.h>

#include "common/rendering/texture_lib.h"
#include "data/config/pvp_queries.h"
#include "data/device/config.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "data/records/race/pvp_config.h"
#include "engine/content/bytes_asset.h"
#include "engine/text/checksum.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/player.h"
#include "services/user/user_data.h"
#include "tests/net/support/offline_test.h"
#include "tests/support/game/bundle_test.h"

namespace net {
namespace {

using test::RawServer;
using EntryState = FileInfo::StateType;

class DownloadManagerTest : public test::WithBundle<test::ApiTest> {
protected:
    void DownloadAll() {
        DownloadManager::DownloadAllBundles();
        RunFrames(10);
    }
    // Leaves a part file holding the first bytes of the bundle, as a broken connection would. The
    // requests are cleared, so a test sees only those that come after the break.
    void BreakOffAfter(std::size_t bytes) {
        Serve(RawServer::Part(Bundle, 0, bytes));
        DownloadAll();
        Host.TakeRequests();
    }
    // The frames before the change let running work settle on the old network, and those after it
    // give the manager time to react to the new one.
    void SwitchNetwork(Reachability network) {
        RunFrames(30);
        Device::SetNetworkReachability(network);
        RunFrames(10);
    }
    // Files on disk are not enough: the last byte of the mounted asset must equal that of Bundle
    // as well. This tells a new bundle from an older one that is still mounted.
    void ExpectInstalled() {
        EXPECT_TRUE(UserData::HasBundleFile(Name));
        EXPECT_EQ(Files::ReadText(FinalFile()), Bundle);
        EXPECT_FALSE(Files::Exists(PartFile()));
        EXPECT_EQ(Content::Load<BytesAsset>("Marker")->Data.back(), Bundle.back());
    }
};

TEST_F(DownloadManagerTest, StartingLoadsTheRimTexture) {
    Publish();
    RunFrames(10);
    EXPECT_TRUE(TextureLib::RimTex());
}

TEST_F(DownloadManagerTest, ABundleIsMountedRecordedAtOnceAndKeptOverARestart) {
    Publish();
    Serve(RawServer::Part(Bundle));
    DownloadAll();

    ExpectInstalled();
    EXPECT_THAT(Host.TakeRequests().back(), testing::StartsWith("GET /android/env_race03_sec01.bundle "));
    EXPECT_EQ(DownloadData::Load().commpleteList.Count(), 1);
    EXPECT_EQ(Downloader()->GetDownloadPercent(), 100);

    RestartGame();
    Publish();
    DownloadAll();
    ExpectInstalled();
    // The second run finds the whole file and its record, so it must mount the bundle without a
    // single request.
    EXPECT_THAT(Host.TakeRequests(), testing::IsEmpty());
}

TEST_F(DownloadManagerTest, ABrokenTransferGoesOnAfterARestart) {
    Publish();
    BreakOffAfter(700);
    EXPECT_EQ(Entry()->state, EntryState::Pause);

    RestartGame();
    Publish();
    Serve(RawServer::Part(Bundle, 700));
    DownloadAll();
    // The end of a byte range is inclusive, hence the minus one: for a bundle of 1000 bytes the
    // request asks for bytes=700-999.
    EXPECT_THAT(Host.TakeRequests().back(), testing::HasSubstr(fmt::format("bytes=700-{}", Bundle.size() - 1)));
    ExpectInstalled();
}

// The host answers 200 with the whole file although only the rest was asked for. The part must be
// overwritten from its start, since appending would make the file 700 bytes too long.
TEST_F(DownloadManagerTest, AServerThatIgnoresTheRangeStartsTheFileAgain) {
    Publish();
    BreakOffAfter(700);
    Serve(RawServer::Reply(200, Bundle.size(), "", Bundle));
    DownloadAll();
    ExpectInstalled();
}

// Each case begins with a good part of 700 bytes and gets one bad answer. A reply that its headers
// already give away must leave the part untouched, while a body that turns out wrong costs the
// part, so that a later attempt does not build on it.
TEST_F(DownloadManagerTest, ABadReplyIsReportedAndLeavesNoBadBytes) {
    const auto size = Bundle.size();
    const auto head = RawServer::Head(size);
    const auto range = fmt::format("Content-Range: bytes 700-{}/{}\r\n", size - 1, size);
    // KeepsPart tells whether the 700 bytes must still be there afterwards or the part file must
    // be gone.
    struct Case {
        const char* What;
        std::deque<std::string> Replies;
        bool KeepsPart;
    };
    // In the last three cases the headers fit and only the body is wrong. "no bundle" even has the
    // right length, so it is found out only when the finished file is opened.
    const Case cases[]{
        {"no such file", {}, true},
        {"another size", {RawServer::Head(size + 1), RawServer::Part(Bundle + "x", 700)}, true},
        {"no ranges", {RawServer::Reply(200, size, ""), RawServer::Part(Bundle, 700)}, true},
        {"an error page", {head, RawServer::Reply(503, 6, "", "<html>")}, true},
        {"a sign-in page", {head, RawServer::Reply(200, 6, "", "<html>")}, true},
        {"another range", {head, RawServer::Part(Bundle, 600)}, true},
        {"a redirect to a file", {head, RawServer::Reply(302, 0, "Location: file:///etc/passwd\r\n")}, true},
        {"too short", {head, RawServer::Reply(206, 6, range, "<html>")}, false},
        {"too long", {head, RawServer::Reply(206, size, range, Bundle)}, false},
        {"no bundle", {head, RawServer::Reply(200, size, "", std::string(size, 'x'))}, false},
    };
    Publish();
    int errors = 0;
    Downloader()->DownloadError += [&](Shared<FileInfo>) { ++errors; };

    for (const auto& [what, replies, keepsPart] : cases) {
        SCOPED_TRACE(what);
        // The part is written anew for each case, because the case before may have removed it.
        Files::Write(PartFile(), Bundle.substr(0, 700));
        Host.Script(replies);
        DownloadAll();

        // Demands exactly one error for each case and sets the counter back to 0 for the next.
        EXPECT_EQ(std::exchange(errors, 0), 1);
        EXPECT_EQ(Entry()->state, EntryState::Pause);
        EXPECT_FALSE(Files::Exists(FinalFile()));
        EXPECT_EQ(Files::Exists(PartFile()) ? Files::ReadText(PartFile()) : "", keepsPart ? Bundle.substr(0, 700) : "");
    }
}

TEST_F(DownloadManagerTest, ADamagedBundleIsReplaced) {
    // The checksum is set before Publish, which announces the bundle with it. Without one, a
    // single changed bit could not be told from the real file.
    Checksum = static_cast<int>(engine::Checksum(Bundle));
    // Flips one bit in the middle, so the size stays the same and only the checksum can tell the
    // difference.
    const auto damaged = [this] {
        auto bytes = Bundle;
        bytes[bytes.size() / 2] ^= 1;  // It still looks like a bundle.
        return bytes;
    };
    Publish();
    Serve(RawServer::Part(damaged()));
    DownloadAll();
    EXPECT_EQ(Entry()->state, EntryState::Pause);
    Serve(RawServer::Part(Bundle));
    DownloadAll();
    ExpectInstalled();

    RestartGame();
    // Here the installed file itself is damaged between two runs. Publishing must already notice
    // it, so that HasBundleFile is false before any download has started.
    Files::Write(FinalFile(), damaged());
    Publish();
    EXPECT_FALSE(UserData::HasBundleFile(Name));
    Serve(RawServer::Part(Bundle));
    DownloadAll();
    ExpectInstalled();
}

TEST_F(DownloadManagerTest, ANewVersionIsFetchedFromItsStart) {
    Publish(1);
    BreakOffAfter(700);
    EXPECT_EQ(DownloadData::Load().queueList.Count(), 1);  // As a kill would leave it.

    // First over a part of the old version in a new run, then over a whole one in the same run.
    RestartGame();
    // Version 2 arrives while only 700 bytes of version 1 exist, so no usable file is there before
    // it. Version 3 arrives while version 2 is whole, so that one stays in use until the new file
    // is complete.
    for (const int version : {2, 3}) {
        Bundle = MakeBundle(version);
        // The reply is scripted before Publish because nothing calls DownloadAll here: publishing
        // a changed version starts the transfer by itself.
        Serve(RawServer::Part(Bundle));
        Publish(version);
        EXPECT_EQ(UserData::HasBundleFile(Name), version == 3) << "What works is used until the new one has come.";
        RunFrames(10);
        ExpectInstalled();
    }
}

// A bundle that this game cannot read is downloaded in full but not installed. It stays as the
// part file, the working one stays as the final file, and the entry is marked needsNewerGame so
// that it is not fetched over and over.
TEST_F(DownloadManagerTest, ABundleForALaterGameWaitsBesideTheOneThatWorks) {
    Publish(1);
    Serve(RawServer::Part(Bundle));
    DownloadAll();
    const auto working = Bundle;
    // Builds a valid pack with one object whose component has the given name. The pack itself can
    // be read, so what keeps it from being used is the component.
    const auto ofLaterGame = [](const char* component) {
        Node object;
        object.Set("name", Node::Scalar("Car", {}));
        object.Set(component, Node(Node::Kind::Map, {}));
        const ContentEntry car{.Key = "Marker", .Kind = EntryKind::Template, .Data = object};
        const auto bytes = Pack::Encode(std::span(&car, 1));
        return std::string(bytes.begin(), bytes.end());
    };
    std::string otherFormat = working;
    // Only the eighth byte differs from the working bundle, which makes the other reason to wait:
    // a format that this game does not read.
    otherFormat[7] = '2';

    int version = 1;
    for (const auto& later : {ofLaterGame("Hologram"), otherFormat}) {
        Bundle = later;
        Serve(RawServer::Part(Bundle));
        Publish(++version);
        RunFrames(10);
        const auto expectBothKept = [&] {
            EXPECT_TRUE(Entry()->needsNewerGame);
            EXPECT_TRUE(UserData::HasBundleFile(Name));
            EXPECT_EQ(Files::ReadText(FinalFile()), working);
            EXPECT_EQ(Files::ReadText(PartFile()), later);
            EXPECT_EQ(Content::Load<BytesAsset>("Marker")->Data.back(), working.back());
        };
        expectBothKept();

        // It is not fetched again, neither now nor after a restart.
        Host.TakeRequests();
        DownloadAll();
        RestartGame();
        Publish(version);
        DownloadAll();
        EXPECT_THAT(Host.TakeRequests(), testing::IsEmpty());
        expectBothKept();
    }

    // The game has been updated, and knows it.
    Files::Write(PartFile(), working);
    RestartGame();
    Publish(version);
    DownloadAll();
    EXPECT_EQ(Entry()->state, EntryState::Complete);
}

// The stored list names a path outside the data folder, unusual bundle names and a null entry.
// None of it may lead to a request or to a write outside, and the bundle must still install
// normally once it is published with its usual address.
TEST_F(DownloadManagerTest, StoredPathsAndOddAddressesAreNotFollowed) {
    const test::TemporaryFolder outside;
    const auto victim = (outside.Path() / "victim").string();
    Files::Write(victim + "_0", "kept");
    const auto hostile = [&](std::string name) {
        return fmt::format(R"({{"url": "{}/evil", "localPath": "{}", "bundleName": "{}", "version": 1}})", Host.Url,
                           victim, name);
    };
    // The doubled braces are how fmt writes a single one, so the result is a JSON object whose
    // queue holds three records and a null.
    Files::Write(Platform::PersistentFolder() / "data_list.json",
                 fmt::format(R"({{"queueList": [{}, {}, {}, null]}})", hostile(victim), hostile("old"), hostile(Name)));

    Publish(1, "file:///etc");
    Downloader()->ResumeQueueList();
    DownloadAll();
    EXPECT_THAT(Host.TakeRequests(), testing::IsEmpty());

    Publish();
    Serve(RawServer::Part(Bundle));
    Downloader()->ResumeQueueList();
    RunFrames(10);
    ExpectInstalled();
    // The outside folder must hold the same single file as before, and the next line checks that
    // its contents are unchanged too.
    EXPECT_THAT(Files::InFolder(outside.Path()), testing::ElementsAre(victim + "_0"));
    EXPECT_EQ(Files::ReadText(victim + "_0"), "kept");
}

// With cellular downloads off, neither resuming the queue nor asking for all bundles may send
// anything on a carrier network. Changing to Lan must then finish the download from byte 700
// without another call.
TEST_F(DownloadManagerTest, TheQueueResumesOnlyOnANetworkThatThePlayerAllows) {
    Config::SetCellularDownload(false);
    Publish();
    BreakOffAfter(700);
    Serve(RawServer::Part(Bundle, 700));

    SwitchNetwork(Reachability::None);
    SwitchNetwork(Reachability::Carrier);
    Downloader()->ResumeQueueList();
    DownloadAll();
    EXPECT_THAT(Host.TakeRequests(), testing::IsEmpty());

    SwitchNetwork(Reachability::Lan);
    ExpectInstalled();
}

TEST_F(DownloadManagerTest, ARaceHoldsTheQueueUntilTheMenuIsBack) {
    Publish();
    Serve(RawServer::Part(Bundle));
    DownloadManager::DownloadAllBundles();
    // One frame is enough to begin the transfer and too few to end it, so the race interrupts a
    // download that is under way.
    RunFrames();  // The transfer has begun.
    Scenes::Activate("GamePlay", LoadMode::Single, {});
    RunFrames(10);
    EXPECT_EQ(Entry()->state, EntryState::Pause);
    EXPECT_FALSE(Files::Exists(FinalFile()));

    // The interrupted transfer has used up the first reply, so the host needs another one before
    // the menu scene resumes the queue.
    Serve(RawServer::Part(Bundle));
    Scenes::Activate("scene_Feature", LoadMode::Single, {});
    RunFrames(10);
    ExpectInstalled();
}

// No download is asked for here: starting the race scene triggers it. At level 2 nothing may be
// fetched yet, and at level 3 of the first map the bundle must arrive.
TEST_F(DownloadManagerTest, ALateRaceOfAMapFetchesTheNextMap) {
    const auto player = LocalDatabaseManager::LoadUserData();
    player->CampaignProcess = {New<MapProcessData>(), New<MapProcessData>()};
    DataManagerStatic::SetPlayerData(player);
    Publish();
    Serve(RawServer::Part(Bundle));

    for (const int level : {2, 3}) {
        UserData::SelectStage({1, level});
        Scenes::Activate("GamePlay", LoadMode::Single, {});
        RunFrames(10);
        EXPECT_EQ(UserData::HasBundleFile(Name), level == 3);
    }
}

// An id of -1 leaves the map or the race open, and then only tracks that the player has unlocked
// count. A race named outright needs its bundle even while locked, and an unknown one such as 777
// needs none.
TEST_F(DownloadManagerTest, AnOnlineRaceNeedsTheBundlesOfTheUnlockedTracks) {
    DataManagerStatic::SetPlayerData(LocalDatabaseManager::LoadUserData());
    const auto snow = ConfigData::GetMapPvPConfig()->MapPvPInfos.Values().Find(
        [](const auto& map) { return map->MapName == "map_snow"; });
    const int raceId = snow->RacePvPInfos.Keys().First();
    // With each race of this map unlocked at 5 matches, totals of 4 and 5 lie on either side of
    // the limit.
    for (const auto& race : snow->RacePvPInfos.Values()) race->MatchesToUnlock = 5;
    const auto missing = [](int mapId, int raceId) {
        return DownloadBundleHelper::FilterMissingBundles(
            DownloadBundleHelper::GetRequiredBundleNames(mapId, raceId, 0));
    };

    DataManagerStatic::PlayerData()->TotalPvPRaceFinished = 4;
    EXPECT_THAT(missing(-1, -1), testing::IsEmpty());
    EXPECT_THAT(missing(snow->MapID, 777), testing::IsEmpty());
    EXPECT_THAT(missing(snow->MapID, raceId), testing::ElementsAre(Name));

    DataManagerStatic::PlayerData()->TotalPvPRaceFinished = 5;
    EXPECT_THAT(missing(-1, -1), testing::ElementsAre(Name));
    EXPECT_THAT(missing(snow->MapID, -1), testing::ElementsAre(Name));
}

// Digits after the second decimal are dropped, not rounded: 2047 / 1024 is 1.999 and gives 1.99KB,
// where rounding would show 2KB. Trailing zeros are left out, so 1 << 20 bytes are 1MB.
TEST(FileSize, IsCutToTwoDecimals) {
    const std::pair<std::int64_t, const char*> cases[]{{0, "00"},        {1023, "1023B"},  {1536, "1.5KB"},
                                                       {2047, "1.99KB"}, {1 << 20, "1MB"}, {1610612736, "1.5GB"}};
    for (const auto& [size, text] : cases) EXPECT_EQ(FileInfo::ToSizeStr(size), text);
}

}  // namespace
}  // namespace net
