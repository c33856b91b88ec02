// The hall of the showroom in the whole game, on a server with residents.

#include <cstdlib>

#include <gtest/gtest.h>

#include "common/loading/loading_helper.h"
#include "data/config/config_store.h"
#include "data/records/roots/car_config.h"
#include "engine/content/scene_loading.h"
#include "engine/core/log.h"
#include "menu/shared/red_dots/notification_system.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"
#include "menu/showroom/world/slot_manager.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "social/chat_lite_net_lib_manager.h"
#include "tests/driver/account.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_series.h"
#include "tests/support/built_bundles.h"
#include "tests/support/temporary_folder.h"

namespace driver {
namespace {

// Starts each test in the menu, with a welcomed player who owns several cars. The tests then enter
// the hall by Enter or load it themselves.
class ShowRoomHall : public testing::Test {
protected:
    void SetUp() override {
        Log::SetLevel(LogLevel::Silent);
        BeginWithAccount(Game, {.Level = 30, .Cars = {102, 301}, .Parts = 10, .IsWelcome = true});
        LaunchIntoMenu(Game);
        test::MountBuiltBundles();
    }

    // Runs the game's frames until the task is done, since nothing else would carry it forward,
    // and then returns its result.
    template <class T>
    T Await(const Task<T>& task) {
        Game.WaitUntil("a task", [&] { return task.IsDone(); });
        return task.Result();
    }
    void WaitForHall() {
        // The hall's button can be there while the loading screen still covers it, so both
        // conditions are needed.
        Game.WaitUntil("the hall", [] { return Driver::Visible("BackButton") && !Driver::Visible("LoadingScreen"); });
    }
    void Enter() {
        // The task is done before the hall has loaded, so its result alone is not enough and the
        // wait has to follow. A failed ASSERT leaves Enter, not the test that called it.
        ASSERT_TRUE(Await(menu::ShowRoomUtilities::OnGotoShowRoom(DataManagerStatic::AccountID(), true)));
        WaitForHall();
    }

    // Has to stand before Game, whose initializer asks for the path. In this order the folder also
    // outlives the game.
    test::TemporaryFolder Data;
    Driver Game{{.Game = {.DataFolder = Data.Path()}, .FramesPerSecond = 30}};
};

TEST_F(ShowRoomHall, VisitsAndFloorsLeaveNothingBehind) {
    const int rounds = std::getenv("TESSALOON_LONG_TESTS") ? 20 : 4;
    std::vector<Census> censuses;
    for (int round = 0; round < rounds; ++round) {
        Enter();
        // The car is placed in the first round alone and stays on its slot. Later rounds thus
        // begin with the same content and can be compared.
        if (round == 0) {
            bool isPlaced = false;
            ShowRoomEventManager::EquipSlot.Raise(0, DataManagerStatic::PlayerData()->CarDatas[1],
                                                  [&](bool isDone) { isPlaced = isDone; });
            Game.WaitUntil("the car on its slot", [&] { return isPlaced; });
        }
        // Goes up and comes back to floor 0.
        for (const int floor : {1, 0}) Await(ShowRoomEventManager::OnReloadFloor(floor));

        const auto ranks = Await(DataManagerStatic::GetShowRoomRanks());
        // Puts the data of the first in the world ranking in place of the player's own. It has to
        // be there before OnReload, which shows whatever is current.
        menu::ShowRoomUtilities::Current().CurrentShowRoomData = Await(DataManagerStatic::GetShowRoomData(
            New<GetShowRoomDataRequest>({.AccountID = ranks->ShowRoomWorldRanks[0]->AccountID})));
        Await(ShowRoomEventManager::OnReload());
        EXPECT_TRUE(Scenes::Find<menu::ShowRoom_SlotManager>()->IsAnyCarOnShow());

        // Leaving is asked for twice, like a hasty double tap, and must still end in a single
        // menu.
        for (int tap = 0; tap < 2; ++tap) ShowRoomEventManager::OnExitShowRoom.Raise();
        Game.WaitUntil("the menu", IsInMenu);
        Game.RunSeconds(1);
        EXPECT_EQ(Scenes::FindAllByName("StartUp", Inactive::Include).size(), 1u) << "one menu";
        EXPECT_TRUE(menu::NotificationSystem::Instance());
        EXPECT_TRUE(social::ChatLiteNetLibManager::IsConnectedServer());
        censuses.push_back(Census::Take());
    }
    // The last two rounds are compared, the third and fourth of four, because the early ones also
    // load what is kept for good. Objects, assets and sound sources must match exactly, while the
    // heap may grow by less than half a megabyte.
    const auto& early = censuses[censuses.size() - 2];
    const auto& last = censuses.back();
    EXPECT_EQ(last.Objects, early.Objects);
    EXPECT_EQ(last.Assets, early.Assets);
    EXPECT_EQ(last.SoundSources, early.SoundSources);
    EXPECT_LT(last.HeapMegabytes, early.HeapMegabytes + 0.5) << early.ToString() << "\n" << last.ToString();
    Game.Finish();
}

TEST_F(ShowRoomHall, OpensWithoutTheMenuBeforeIt) {
    // Loads the scene directly, without OnGotoShowRoom, so the hall itself has to settle on the
    // player's own showroom.
    Scenes::Load("ShowRoomStart");
    WaitForHall();
    EXPECT_TRUE(menu::ShowRoomUtilities::IsMineShowRoom());
    Game.Finish();
}

TEST_F(ShowRoomHall, OpensAgainAfterANoticeHasStartedTheMenuFromIt) {
    Enter();
    // Leaves the hall without OnExitShowRoom. What the hall keeps must not hinder the second
    // Enter.
    LoadingHelper::LoadSceneAsync("scene_Feature");
    Game.WaitUntil("the menu", [] { return IsInMenu() && !Driver::Visible("LoadingScreen"); });
    Enter();
    Game.Finish();
}

TEST_F(ShowRoomHall, ALoadThatFailsLeadsBackToTheMenuAndSaysSo) {
    Game.ExpectError("Loading the showroom");
    ASSERT_TRUE(Await(menu::ShowRoomUtilities::OnGotoShowRoom(DataManagerStatic::AccountID(), true)));
    // Taken away after the way to the hall was granted but before it has loaded, so the failure
    // falls into the loading itself.
    ConfigData::GetConfigData()->ShowRoomConfig = nullptr;
    Game.WaitUntil("word of the failure", [] { return Driver::Shows("NO CONNECTION"); });
    EXPECT_FALSE(Driver::Visible("LoadingScreen"));
    EXPECT_TRUE(Driver::Visible("Garage"));
    Game.Finish();
}

}  // namespace
}  // namespace driver
