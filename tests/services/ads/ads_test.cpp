/*
 * Drives AdmobManager through its test card and checks which events, log entries and analytics
 * lines come out. SetUp subscribes to the video events and appends a word to Heard for each, so
 * one string comparison checks both which events fired and in what order. Ad types reported
 * through AdCounters collect in Logged. Rewarded tests start with ShowRewarded, then tap the card
 * and let time run past the checks.
 */
#include "data/device/config.h"
#include "data/records/telemetry/reports.h"
#include "engine/core/frame_time.h"
#include "engine/platform/device.h"
#include "engine/platform/screen.h"
#include "services/ads/admob_manager.h"
#include "services/cache/back_key.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/analytics_lines.h"
#include "tests/support/game/root_test.h"

namespace services {
namespace {

class Ads : public test::WithRoot<test::GuiTest> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        Manager = AdmobManager::Instance();
        Manager->OnVideoRequest += [this] { Heard += "request "; };
        Manager->OnVideoRewarded += [this](double) { Heard += "paid "; };
        Manager->OnVideoClosed += [this] { Heard += "closed "; };
        AdCounters::Current().UpdateAdsCounter = [this](Shared<LogAdRequestData> log) {
            Logged.push_back(log->adType);
        };
    }

    void ShowRewarded() {
        // Showing before a video has loaded only raises a request, so the load has to finish
        // first.
        ASSERT_TRUE(RunUntil([&] { return Manager->RewardVideoIsLoaded(); }));
        Manager->ShowRewardVideo(RewardedVideoType::FreeEnergy);
        RunFrames();
    }

    Weak<AdmobManager> Manager;
    std::string Heard;
    std::vector<int> Logged;
};

TEST_F(Ads, AWatchedCardPaysOnceEvenWhileTheGameIsPaused) {
    ShowRewarded();
    // With the time scale at zero the card must count by unscaled time, or it would never finish.
    Time::SetScale(0);
    Tap("WatchAd");
    RunSeconds(1.5);
    // Nothing is paid 1.5 seconds in; 3.5 seconds in, payment has come before closing.
    EXPECT_EQ(Heard, "");
    RunSeconds(2);

    EXPECT_EQ(Heard, "paid closed ");
    EXPECT_THAT(Logged, testing::ElementsAre(0));
    EXPECT_EQ(test::AnalyticsLines("ad_rewarded_completed").at(0)["placement"], "FreeEnergy");
    EXPECT_EQ(test::AnalyticsLines("ad_impression").size(), 1u);
    EXPECT_FALSE(Scenes::FindByName("TestCard"));
    EXPECT_TRUE(Manager->RewardVideoIsLoaded());
}

TEST_F(Ads, ACardThatIsClosedHalfwayPaysNothing) {
    ShowRewarded();
    Screen::Resize(886, 1920);
    RunFrames();
    Draw("ad_test_card");
    Tap("WatchAd");
    RunSeconds(1.5);
    Draw("ad_test_card_playing");
    EXPECT_TRUE(BackKey::IsHeld());
    Tap("CloseAd");
    EXPECT_FALSE(BackKey::IsHeld());
    // Waits past the card's full length, so that a payment arriving late would show up in Heard.
    RunSeconds(4);

    EXPECT_EQ(Heard, "closed ");
    EXPECT_THAT(Logged, testing::IsEmpty());
}

TEST_F(Ads, BeforeOneIsReadyAShowOnlyRequestsButACreditPays) {
    Manager->ShowRewardVideo(RewardedVideoType::x2Reward);
    Config::Current().FreeAdRemain = 1;
    Manager->ShowRewardVideo(RewardedVideoType::x2Reward);
    // The first show finds no video and requests one. The second has a credit and pays at once,
    // without a card or a closed event.
    EXPECT_EQ(Heard, "request paid ");
    EXPECT_FALSE(Scenes::FindByName("TestCard"));
}

TEST_F(Ads, FailedLoadsAreRetriedAfterDoublingDelays) {
    FrameSeconds = 0.1;
    std::vector<int> gaps;
    float last = Time::Now();
    Manager->OnInterstitialFailedToLoad += [&] {
        // Adding 0.5 before the cast rounds to the nearest second, which absorbs the 0.1 second
        // frames.
        gaps.push_back(static_cast<int>(Time::Now() - last + 0.5f));
        last = Time::Now();
    };
    Device::SetNetworkReachability(Reachability::None);
    Manager->RequestEndGameInterstitial();
    RunSeconds(195);
    // The delays double from 2 and stop growing at 64. They add up to 190 seconds, so the next
    // retry is due at about 254.
    EXPECT_THAT(gaps, testing::ElementsAre(0, 2, 4, 8, 16, 32, 64, 64));

    Device::SetNetworkReachability(Reachability::Lan);
    // Runs to 259 seconds, just past that pending retry, which now finds a network.
    RunSeconds(64);
    EXPECT_TRUE(Manager->InterstitialIsLoaded());
    EXPECT_FALSE(Manager->EndGameInterstitialIsLoaded());
}

TEST_F(Ads, APrewarmedInterstitialIsCountedAndGivesNoReward) {
    Manager->OnInterstitialClosed += [&] { Heard += "gone"; };
    Manager->Prewarm();
    RunSeconds(10.5);
    Manager->ShowInterstitial(InterstitialType::EndGame);
    RunFrames();
    Tap("WatchAd");
    RunSeconds(3.5);
    // An exact match: an interstitial raises its own closed event and neither of the video ones.
    EXPECT_EQ(Heard, "gone");
    EXPECT_THAT(Logged, testing::ElementsAre(1));
}

}  // namespace
}  // namespace services
