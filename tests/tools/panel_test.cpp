/*
 * Opens the testers' panel by touch or with F12 and works its controls by name. What they do is
 * read back from the game's settings, the stored preferences and the texts on the screen. The last
 * test needs no panel: it cuts a build report out of a log file.
 */
#include "engine/content/content.h"
#include "engine/gui/controls/toggle.h"
#include "engine/platform/input.h"
#include "engine/platform/preferences.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "tests/tools/tester_panel.h"
#include "tools/matchmaking/popup_change_pvp_server.h"
#include "tools/panel/build_log_utilities.h"
#include "tools/panel/device_account_tool.h"

namespace tools {
namespace {

class TesterPanel : public TesterPanelTest {
protected:
    /// Whether the panel is in view while so many fingers are on the screen.
    bool OpensWith(int fingers) {
        // Each finger has its own number and stands 60 further right, from 50 to 290 for five of
        // them.
        for (int finger = 0; finger < fingers; ++finger)
            Input::PostPointerDown({50.0F + 60.0F * static_cast<float>(finger), 400}, finger);
        RunFrames(2);
        // The fingers are lifted before the look at the screen, so the panel has to stay without
        // them, and the next call starts with none down.
        Input::PostReleaseAll();
        RunFrames(2);
        return static_cast<bool>(ScreenReader::Find("Panel"));
    }
};

TEST_F(TesterPanel, OpensWithExactlyFiveFingers) {
    // Four come first: once the panel is open, it would be found whatever the number of fingers.
    EXPECT_FALSE(OpensWith(4));
    EXPECT_TRUE(OpensWith(5));
}

// All ten events wait for the same frame. It sees five touches begin, but never more than one
// finger down at a time.
TEST_F(TesterPanel, StaysAwayFromFiveTapsWithinASlowFrame) {
    for (int tap = 0; tap < 5; ++tap) {
        Input::PostPointerDown({50, 400});
        Input::PostPointerUp({50, 400});
    }
    RunFrames(2);
    EXPECT_FALSE(ScreenReader::Find("Panel"));
}

TEST_F(TesterPanel, ARegionThatIsSwitchedOffTakesNoOtherWithIt) {
    PressKey(Key::F12);
    RunFrames(2);
    const auto choose = [](std::string_view region, bool isOn) {
        Named<Toggle>(region)->SetIsOn(isOn);
        return GameStatic::PriorityServer();
    };
    EXPECT_EQ(choose("RegionDE", true), MultiplayerServer::DE);
    // US takes the place of DE. If the region that loses its place cleared the choice, the answer
    // would be None.
    EXPECT_EQ(choose("RegionUS", true), MultiplayerServer::US);
    // The choice is stored as well: 1 while US is chosen, 0 for none.
    EXPECT_EQ(Preferences::GetInt("PriorityServer"), 1);
    EXPECT_EQ(choose("RegionUS", false), MultiplayerServer::None);
    EXPECT_EQ(Preferences::GetInt("PriorityServer"), 0);
}

TEST_F(TesterPanel, ARefusalIsShownAndFreesTheButton) {
    PressKey(Key::F12);
    RunFrames(2);
    int calls = 0;
    const auto button = Named<Button>("UnlockAllMap");
    const auto press = [&] {
        Await(DeviceAccountTool::Instance()->RunServerAction(button, [&]() -> Task<ReturnCode> {
            ++calls;
            return FinishedTask(ReturnCode::NotAllowed);
        }));
        RunFrames();
    };
    press();
    // The action is not run again although the button can be pressed, as the lines below show.
    // What holds the second press back is the time since the first.
    press();  // Too soon.
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(button->IsInteractable());
    EXPECT_TRUE(ScreenReader::FindText("The server has not done it: NotAllowed"));

    // Long enough for the message to go and for a press to count again.
    RunSeconds(4);
    EXPECT_FALSE(ScreenReader::FindText("The server has not done it: NotAllowed"));
    press();
    EXPECT_EQ(calls, 2);
}

TEST_F(TesterPanel, AnAddressForTheMatchmakerCountsOnceItIsConfirmed) {
    LoadObjects("{use: ui/LayerHost, LayerManager: {hasLayerRoot: false}}");
    int disconnections = 0;
    MultiplayEventManager::Call_Disconnect += [&] { ++disconnections; };
    const auto open = [&] {
        Await(ShowPopupChangePvPServer());
        RunSeconds(0.6);
    };
    const auto address = [] { return GameStatic::Setting()->MatchmakerAddress; };

    open();
    Named<Dropdown>("Address")->SetValue(1);
    EXPECT_EQ(address(), "127.0.0.1");
    Tap("PopupChangePvPServer/CloseButton");
    // Closing the popup leaves the connection alone; only the OK button below ends it.
    EXPECT_EQ(disconnections, 0);

    open();
    Named<Dropdown>("Address")->SetValue(2);
    Named<InputField>("CustomAddress")->SetText("10.0.0.9");
    // The typed address waits for the OK button, and until then the former one stays in force.
    EXPECT_EQ(address(), "127.0.0.1");
    Tap("OkButton");
    EXPECT_EQ(address(), "10.0.0.9");
    EXPECT_EQ(disconnections, 1);

    open();
    // The popup opens again on the entry for an own address, with the text that was confirmed.
    EXPECT_EQ(Named<Dropdown>("Address")->Value(), 2);
    EXPECT_EQ(Named<InputField>("CustomAddress")->GetText(), "10.0.0.9");
}

TEST_F(TesterPanel, TheLastBuildReportIsCutOutOfALog) {
    const auto log = DataFolder.Path() / "Editor.log";
    const std::string line(79, '-');
    // Two reports follow each other, each between lines of 79 dashes. The later one is wanted,
    // from the dashes above its title up to the dashes that end it, which are left out together
    // with "rest".
    Files::Write(log, line + "\r\nBuild Report\r\nold\r\n" + line + "\r\nBuild Report\r\nnew\r\n" + line + "\r\nrest");
    BuildLogUtilities::ExportLastBuildLog(log, "report", DataFolder.Path());
    EXPECT_EQ(Files::ReadText(DataFolder.Path() / "report.txt"), line + "\r\nBuild Report\r\nnew\r\n");

    // Without a closing line of dashes the report is not complete, and an error is logged.
    Files::Write(log, line + "\r\nBuild Report\r\ncut off");
    BuildLogUtilities::ExportLastBuildLog(log, "report", DataFolder.Path());
    Errors.Expect("Không tìm thấy build report");
}

}  // namespace
}  // namespace tools
