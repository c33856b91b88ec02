/*
 * Checks the popups that ask, warn or make the player wait, on top of the menu scene and its layer
 * stack. Question boxes write the action they ran into one shared string, so a test can tell which
 * action ran, how often and in what order. The connection tests raise the network events by hand
 * and watch what opens or closes, and the waiting tests step the clock past the moments at which
 * the cover changes.
 */
#include "engine/audio/sound_output.h"
#include "engine/platform/device.h"
#include "engine/scene/instantiate.h"
#include "net/api/tapped_calls.h"
#include "net/store/account/lost_changes.h"
#include "services/events/screen_events.h"
#include "services/sound/sound_manager.h"
#include "tests/ui/layers/menu_test.h"
#include "ui/popups/lobby_feedback.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/response_cover.h"

namespace ui {
namespace {

class Popups : public MenuTest {
protected:
    PopupOkData Asking(std::string name) {
        // The name is copied into both actions, since they run long after this call has returned.
        return {.Content = "Sell this car?",
                .OkAction = [this, name] { Answers += name + " ok;"; },
                .CancelAction = [this, name] { Answers += name + " cancel;"; }};
    }

    // Collects entries such as \"a ok;\" in the order in which the actions ran.
    std::string Answers;
};

TEST_F(Popups, OneTapRunsOneActionAndCloses) {
    struct Case {
        const char* Button;
        bool IsSwapButton;
        bool ClearCancelActionOnX;
        const char* Answer;
    };
    // The close button counts as cancel. With the buttons swapped it runs the OK action, and with
    // the cancel action cleared for it, it closes the box and runs nothing.
    for (const auto& each : {Case{"OkButton", false, false, "a ok;"}, Case{"CancelButton", false, false, "a cancel;"},
                             Case{"CloseButton", false, false, "a cancel;"}, Case{"CloseButton", true, false, "a ok;"},
                             Case{"CloseButton", false, true, ""}}) {
        auto data = Asking("a");
        data.IsSwapButton = each.IsSwapButton;
        data.ClearCancelActionOnX = each.ClearCancelActionOnX;
        Settle(ShowPopupOk(data));
        Tap(each.Button);
        // Takes the answer and empties the log, so the next case starts clean.
        EXPECT_EQ(std::exchange(Answers, {}), each.Answer) << each.Button;
        EXPECT_EQ(Stack().size(), 1U);
    }
}

TEST_F(Popups, AShowingThatTheBackKeyClosedLeavesNothingForTheNext) {
    Settle(ShowPopupOk(Asking("first")));
    PressBack();
    // The box is reused for a notice with one button, so the cancel button of the first question
    // must be gone. Its action opens a third question while the notice is closing, and that one
    // must survive the closing.
    Settle(ShowPopupNotify({.Content = "Saved", .OkAction = [this] { ShowPopupOk(Asking("third")); }}));
    EXPECT_FALSE(ScreenReader::Find("CancelButton"));

    Tap("OkButton");
    Settle();
    Tap("OkButton");
    EXPECT_EQ(Answers, "third ok;");
}

TEST_F(Popups, TheRacesBoxWorksWithoutTheStack) {
    EventManager::OpenPopupOkLayerInGame(Asking("race"));
    Settle();
    // The box is off the stack but still has to keep touches from the screen below.
    EXPECT_FALSE(CanPress("CampaignButton"));
    Tap("CancelButton");
    EXPECT_EQ(Answers, "race cancel;");
    EXPECT_TRUE(CanPress("CampaignButton"));
}

TEST_F(Popups, BeingOfflineShowsAMarkerAndANoticeWhoseActionMayOpenAnotherPopup) {
    EXPECT_FALSE(NoInternetHelper::CheckNoInternet());
    EXPECT_FALSE(ScreenReader::Find("NoInternetImage"));

    Device::SetNetworkReachability(Reachability::None);
    // Shown and closed once, the box has been loaded before the action below asks for it. The
    // stack is then read straight after the tap, with no time to settle.
    Settle(ShowPopupOk(Asking("loaded")));
    PressBack();
    EXPECT_TRUE(NoInternetHelper::CheckNoInternet({}, {}, [this] { ShowPopupOk(Asking("after")); }));
    Settle();
    EXPECT_TRUE(ScreenReader::Find("NoInternetImage"));
    EXPECT_TRUE(ScreenReader::FindText("CHECK YOUR CONNECTION AND TRY AGAIN"));

    Tap("RetryBtn");
    EXPECT_THAT(Stack(), testing::ElementsAre(LayerType::CampaignHorizontalLayer, LayerType::PopupOkLayer));
}

TEST_F(Popups, WhatSaysThatNobodyHasAnsweredGoesWithTheAnswer) {
    Instantiate(Content::Load<SceneObject>("Root/NoInternet"));
    ApiManager::OnTapUnanswered.Raise(true);
    Settle();
    ASSERT_EQ(Stack().back(), LayerType::PopupNoInternetLayer);

    DataManagerStatic::LostChanges::OnSettled.Raise();
    Settle();
    EXPECT_EQ(Stack().size(), 1U);
    EXPECT_TRUE(ScreenReader::FindText("The server has answered. Your account is up to date."));
}

TEST_F(Popups, AnAnswerThatComesInARaceOpensNothing) {
    Instantiate(Content::Load<SceneObject>("Root/NoInternet"));
    // Without the host there is nowhere to show a popup. The test passes if raising the event
    // causes no error and the awaited show comes to an end.
    Destroy(ScreenReader::Find("LayerHost"));
    RunFrames(2);
    ApiManager::OnTapUnanswered.Raise(true);
    Await(ShowPopupOk(Asking("late")));
}

TEST_F(Popups, WhoeverHasClosedTheSpinnerDoesNotGetItBackWhenTheCallIsSentAgain) {
    Instantiate(Content::Load<SceneObject>("Root/NoInternet"));
    const ResponseCover cover;
    // Just past the 8 seconds after which the exit button can be pressed.
    RunSeconds(8.2);
    Tap("ExitButton");
    ApiManager::OnTapRepeated.Raise(true);
    RunSeconds(1);
    EXPECT_TRUE(CanPress("CampaignButton"));
    ApiManager::OnTapRepeated.Raise(false);

    RunSeconds(20);  // Another tap, whose screen has hoped for an answer at once.
    ApiManager::OnTapRepeated.Raise(true);
    RunSeconds(1);
    EXPECT_FALSE(CanPress("CampaignButton"));
}

TEST_F(Popups, AWaitForTheServerOffersAWayOutAndThenEndsByItself) {
    // The cover blocks touches from the start but is almost invisible at 0.4 seconds. At 7.9 it is
    // opaque without a way out, at 8.1 the exit button works, and at 16.1 it has given up and lets
    // touches through.
    const auto shade = ScreenReader::Find("LayerHost")->FindDescendant("ResponseLoading")->Find<CanvasGroup>();
    const ResponseCover cover;
    RunSeconds(0.4);
    EXPECT_FALSE(CanPress("CampaignButton"));
    EXPECT_LT(shade->Alpha(), 0.1f) << "A quick answer must not make the screen flicker.";
    RunSeconds(7.5);
    EXPECT_EQ(shade->Alpha(), 1);
    EXPECT_FALSE(CanPress("CampaignButton"));
    EXPECT_FALSE(CanPress("ExitButton"));
    RunSeconds(0.2);
    EXPECT_TRUE(CanPress("ExitButton"));
    EXPECT_FALSE(cover.IsGivenUp());
    RunSeconds(8);
    EXPECT_TRUE(CanPress("CampaignButton"));
    EXPECT_TRUE(cover.IsGivenUp());
}

TEST_F(Popups, ARefusedRoomIsExplainedInAToast) {
    const std::pair<LobbyResponseState, const char*> cases[] = {
        {LobbyResponseState::RoomFull, "Try another one, or open your own."},
        {LobbyResponseState::CountDownReady, "The race in that room is about to start."},
        {LobbyResponseState::Fail, "You can't join this room"}};
    for (const auto& [state, text] : cases) {
        ShowPopupLobbyFeedBack(state);
        // A toast may have to wait for the one before it, so the test runs until its text turns
        // up.
        EXPECT_TRUE(RunUntil([&] { return !!ScreenReader::FindText(text); })) << text;
    }
    EXPECT_EQ(Stack().size(), 1U);
}

TEST_F(Popups, ATapThatClosesOneIsHeardAndTheBackKeyIsNotWhenEffectsAreOff) {
    const auto isHeard = [&] {
        float peak = 0;
        for (int frame = 0; frame < 20; ++frame) {
            // Records the sound of one frame and then advances the game by one, so sound and game
            // stay in step for 20 frames.
            for (const float sample : SoundOutput::Record(FrameSeconds)) peak = std::max(peak, std::abs(sample));
            RunFrames();
        }
        return peak > 0.005f;
    };
    SoundOutput::OpenLoopback();
    Settle(ShowPopupOk(Asking("a")));
    EXPECT_FALSE(isHeard());
    Tap("OkButton");
    EXPECT_TRUE(isHeard());

    for (const float volume : {1.0f, 0.0f}) {
        SoundManager::Instance()->OnSoundFxChange(volume);
        Settle(ShowPopupOk(Asking("b")));
        // The key is pressed directly because PressBack would let 0.6 seconds go by before the
        // recording starts, and the sound could be missed.
        PressKey(Key::Escape);
        EXPECT_EQ(isHeard(), volume > 0);
    }
}

}  // namespace
}  // namespace ui
