/*
 * Runs the download manager and the download popup against a fake server that hands out a test
 * bundle whole or in parts. Each test shows a screen, queues what the server will answer, taps a
 * button and lets time pass before it reads labels, callbacks or stored files. The answer has to
 * be queued before the tap that starts the transfer.
 */
#include <gmock/gmock.h>

#include "data/device/config.h"
#include "menu/downloads/download_manager_layer.h"
#include "menu/downloads/download_popup.h"
#include "menu/downloads/open.h"
#include "services/events/loading_events.h"
#include "services/user/user_data.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/bundle_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

using test::RawServer;

class DownloadScreensTest : public test::WithBundle<test::WithRoot<test::GuiTest, RootLayer::Menu>> {
protected:
    void SetUp() override {
        WithBundle::SetUp();
        Publish();
        LoadObjects("{use: ui/LayerHost, LayerManager: {hasLayerRoot: false}}");
        RunFrames();
    }
    void TapAndWait(std::string_view name) {
        Tap(name);
        RunSeconds(1.5);
    }
    static std::string TextOf(std::string_view name) { return Named<Text>(name)->GetText(); }
};

TEST_F(DownloadScreensTest, ARowFollowsItsBundleFromOfferedToDone) {
    ShowDownloadManagerLayer();
    RunSeconds(1);
    EXPECT_EQ(TextOf("TitleTxt"), "Map 1");

    // Only the first 1024 bytes arrive, so the row stops at 1KB and offers to resume. The next
    // part starts at byte 1024, exactly where this one ended.
    Serve(RawServer::Part(Bundle, 0, 1024));
    TapAndWait("DownloadBtn");
    EXPECT_THAT(TextOf("SizeTxt"), testing::StartsWith("1KB / "));

    Serve(RawServer::Part(Bundle, 1024));
    TapAndWait("ResumeBtn");
    EXPECT_EQ(TextOf("DownloadPercentText"), "Downloaded: 100%");
    EXPECT_TRUE(Named<Button>("DownloadAllBtn")->IsInteractable());  // The car's bundle is still to come.

    TapAndWait("CarsTab");
    std::vector<std::string> keys;
    for (const auto& line : test::AnalyticsLines("ui_downloadmanager")) keys.push_back(line["ui_key"].ToString());
    EXPECT_THAT(keys, testing::ElementsAre("\"ui_download_map_Snow track_download\"",
                                           "\"ui_download_map_Snow track_resume\"", "\"ui_download_cars\""));
}

TEST_F(DownloadScreensTest, AllowingThePresentNetworkStartsTheDownloads) {
    Config::SetWifiDownload(false);
    Config::SetCellularDownload(false);
    ShowDownloadManagerLayer();
    RunSeconds(1);
    Serve(RawServer::Part(Bundle));

    // The present network is not the cellular one, so this permission is saved but starts nothing.
    // The file appears only after the Wi-Fi switch is turned on.
    TapAndWait("CellularToggle");
    EXPECT_TRUE(Config::GetCellularDownload());
    EXPECT_FALSE(UserData::HasBundleFile(Name));

    TapAndWait("WifiToggle");
    EXPECT_TRUE(UserData::HasBundleFile(Name));
}

TEST_F(DownloadScreensTest, ThePopupShowsProgressAndLetsThePlayerGoOn) {
    int starts = 0;
    DownloadBundleHelper::ShowDownloadPopup({Name}, [&] { ++starts; }, {}, {}, false);
    RunSeconds(1);
    Serve(RawServer::Part(Bundle));
    Tap("DownloadBtn");
    RunSeconds(0.2);

    // The total comes first and the loaded amount second: 4 << 20 is 4MB and 3 << 20 is 3MB, hence
    // 75%.
    EventManager::BundleLoadingBar(4 << 20, 3 << 20, 2, 1, StateType::Loading);
    RunSeconds(0.15);
    EXPECT_EQ(TextOf("BundleStateDownloadPercentTxt"), "75% - Stage 2");
    EXPECT_EQ(TextOf("BundleLoadingText"), "3MB/4MB");

    RunSeconds(1);
    TapAndWait("DownloadSuccessBtn");
    EXPECT_EQ(starts, 1);
}

TEST_F(DownloadScreensTest, ADownloadThatRunsOnSaysNothingInThePopupOfOtherFiles) {
    std::vector<std::string> ended;
    const auto show = [&](const char* bundle) {
        // The callback keeps its own copy of the bundle pointer, since it may run long after this
        // helper has returned. The name it records tells which popup was informed.
        DownloadBundleHelper::ShowDownloadPopup(
            {bundle}, {}, [&ended, bundle](List<String>) { ended.push_back(bundle); }, {}, false);
        RunSeconds(1);
    };
    show(Name);
    Serve(RawServer::Part(Bundle));
    Tap("DownloadBtn");
    // Closing the popup does not stop the transfer, which then finishes while the second popup is
    // open. Only the first popup's callback may report it, and the second must still offer its
    // download.
    Tap("CloseButton");
    show("other.bundle");
    RunSeconds(2);
    EXPECT_EQ(ended, std::vector<std::string>{Name});
    EXPECT_TRUE(ScreenReader::Find("DownloadBtn"));
}

TEST_F(DownloadScreensTest, ThePopupNeverCallsAMissingBundleDone) {
    // The downloader does not know this one.
    DownloadBundleHelper::ShowDownloadPopup({"other.bundle"}, {}, {}, {}, true);
    RunSeconds(1.5);
    TapAndWait("DownloadFalseBtn");

    // These fail, and the no-connection notice takes the popup's place each time.
    for (const auto network : {Reachability::Lan, Reachability::Lan, Reachability::None}) {
        // No answer is queued in this test, so the two rounds with a network fail as well as the
        // one without. Repeating the first case shows that a failed attempt does not spoil the
        // next.
        Device::SetNetworkReachability(network);
        DownloadBundleHelper::ShowDownloadPopup({Name}, {}, {}, {}, true);
        RunSeconds(1.5);
        TapAndWait("RetryBtn");
        EXPECT_FALSE(ScreenReader::Find("PopupDownloadResourcesLayer"));
    }
}

}  // namespace
}  // namespace menu
