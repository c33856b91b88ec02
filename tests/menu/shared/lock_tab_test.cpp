#include "menu/shared/locks/lock_tab.h"

#include "common/events/static_event_broker.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/player/player_data.h"
#include "engine/platform/preferences.h"
#include "menu/shared/events/tutorial_events.h"
#include "net/store/player.h"
#include "tests/ui/layers/menu_test.h"

namespace menu {
namespace {

class Locks : public MenuTest {
protected:
    void SetUp() override {
        MenuTest::SetUp();
        DataManagerStatic::SetPlayerData(New<PlayerData>({.Level = 3}));
        EventManager::EndUnlockFeature += [this] { ++_ends; };
    }

    void ShowLock(const std::string& tab, const std::string& name = "Lock") {
        ShowScreen("{canvas: 18000, children: {use: gallery/Lock, name: " + name + ", tab: " + tab + "}}");
    }
    static bool IsOpen() { return Named<Button>("Feature")->IsEnabled() && !Named("Padlock")->IsActiveSelf(); }
    static bool IsOpening() { return Named<ClipPlayer>("Opening")->IsPlaying(); }

    int _ends = 0;
};

TEST_F(Locks, ALockedFeatureSaysWhyAndOpensOnceAtItsLevel) {
    ShowLock("Workshop");
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Named<Text>("Requirement")->GetText(), "Level 4");
    Tap("Why");
    EXPECT_TRUE(RunUntil([] { return !!ScreenReader::FindText("Reach level 4 to unlock Workshop"); }));

    DataManagerStatic::PlayerData()->Level = 4;
    EventManager::CallUnlockFeature.Raise();
    EXPECT_TRUE(IsOpen());
    EXPECT_TRUE(IsOpening());
    EXPECT_EQ(Preferences::GetInt("Workshop"), 1);
    EXPECT_EQ(_ends, 1);

    ShowLock("Workshop", "Later");
    Broker().OnCompleteLoadingMainMenu.Raise();
    EXPECT_FALSE(Named("Later/Opening")->IsActiveSelf());
}

TEST_F(Locks, OneByStageCountsFromTheNextStageAndWaitsForTheMenu) {
    ShowLock("Chest");
    EXPECT_EQ(Named<Text>("Requirement")->GetText(), "Stage 4");
    EventManager::CallUnlockFeature.Raise();
    EXPECT_EQ(_ends, 1);
    EXPECT_FALSE(IsOpen());

    ConfigData::GetUnlockObject("Chest")->Stage = 0;
    DataManagerStatic::PlayerData()->CampaignProcess = {New<MapProcessData>()};
    Named("Lock")->SetActive(false);
    Named("Lock")->SetActive(true);
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(IsOpening());
    Broker().OnCompleteLoadingMainMenu.Raise();
    EXPECT_TRUE(IsOpening());
}

TEST_F(Locks, AFeatureWithoutARuleIsOpen) {
    ConfigData::GetUnlockConfig()->UnlockObjects.Remove("Showroom");
    ShowLock("Showroom");
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(LockTab::TellIfLocked(LockTab::Tab::Showroom));
    EXPECT_TRUE(LockTab::TellIfLocked(LockTab::Tab::PvP));
    EXPECT_TRUE(RunUntil([] { return !!ScreenReader::FindText("Reach level 5 to unlock PvP"); }));
}

TEST_F(Locks, AFlagTellsWhetherAMethodRunsAgainAtOnce) {
    const auto& lock = *Named<Transform>("Layers");
    EXPECT_TRUE(FlagHelper::CheckFlag(lock, "Buy"));
    RunSeconds(0.1);
    EXPECT_TRUE(FlagHelper::CheckFlag(lock, "Buy"));
    RunSeconds(0.6);
    EXPECT_FALSE(FlagHelper::CheckFlag(lock, "Buy"));
}

}  // namespace
}  // namespace menu
