/*
 * Tests what a lobby room and its neighbouring screens ask of the server when a return fails, the
 * car changes or the online tab is pressed. The fixture builds on RoomTest and adds two hooks, so
 * connecting and returning leave a word in Sent beside what the base records. Each test drives the
 * game by events or taps, runs some frames and then reads Sent or the screen. Nothing happens
 * between those runs, so a check must come after them.
 */
#include "data/records/lobby/lobby_room.h"
#include "menu/pvp/rooms/reconnect_lobby_listener.h"
#include "menu/stand/events.h"
#include "services/events/store_events.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "spare/menu/pvp/rooms/slots/client_in_loading.h"
#include "tests/menu/pvp/room_test.h"

namespace menu {
namespace {

using testing::IsEmpty;

class RoomReturn : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        // These hooks are in place before the listener is loaded, so a word it might send while
        // starting would be seen too.
        MultiplayEventManager::Call_StartConnect.Set([this] { Sent.push_back("connect"); });
        MultiplayEventManager::OnSendServer_ReconnectLobbyRoom.Set([this] { Sent.push_back("return"); });
        LoadObjects("{ReconnectLobbyListener: {}}");
    }
};

TEST_F(RoomReturn, FailsOnce) {
    int failures = 0;
    const auto tryToReturn = [&] {
        // The callback counts failures. The two seconds that follow give a second call time to
        // show up, which would make the count 2.
        ReconnectLobbyListener::Instance()->ReconnectLobby([&] { ++failures; });
        RunSeconds(2);
    };
    tryToReturn();
    EXPECT_EQ(failures, 1) << "there is no season to be had";
    EXPECT_THAT(Sent, IsEmpty());
}

// The car.

TEST_F(RoomReturn, TheRoomHearsOfAnotherCar) {
    MultiplayEventManager::SendServer_OnClientChangeCar.Set(
        [this](Shared<NetVehicleInfo> car) { Sent.push_back(car->VehicleName.Str()); });
    LoadObjects("{UpgradeCarUploadToMMServer: {}}");
    const auto room = Enter(false);
    // The mode alone is not enough: with PvP set but no client data, the event sends nothing.
    GameStatic::SetNetwork(GameMode::PvP);
    EventManager::OnEquipCarDone.Raise("mine");
    RunFrames(3);
    EXPECT_THAT(Sent, IsEmpty()) << "not connected";

    MultiplayData::SetClientData(Player(Me, "me", "Tess"));
    EventManager::OnEquipCarDone.Raise("mine");
    RunFrames(3);
    ASSERT_EQ(Sent.size(), 1);
    // Members()[0] is the player, whom Room adds first. Racer leaves VehicleName unset, so the
    // name found here has come with the change of car.
    EXPECT_EQ(room->Members()[0]->Data->VehicleData->VehicleName, Sent[0]);
    EXPECT_TRUE(ShowsText(Sent[0]));

    Sent.clear();
    // The client data stays set, so it is the mode alone that silences the event now.
    GameStatic::SetNetwork(GameMode::PvE);
    EventManager::OnEquipCarDone.Raise("mine");
    RunFrames(3);
    EXPECT_THAT(Sent, IsEmpty());
}

// Beside the screens.

TEST_F(RoomReturn, TheRowsAndButtonsForOtherScreensWork) {
    ShowScene("gallery/rooms");
    Scenes::Find<ClientInLoading>()->Init(
        4, {.NickName = "<b>Ada", .AvatarId = 2, .CarId = 102, .RankPoint = 900, .RankType = 2});
    RunFrames(3);
    EXPECT_TRUE(ShowsText("<b>Ada"));

    struct Case {
        LayerType From;
        const char* Car;
        bool CanEquip;
        bool CanFindMatch;
    };
    // RoomTest equips the car "mine". The raised cars share the Id 201, so the InstanceID decides
    // whether there is something to equip.
    for (const auto& [from, car, canEquip, canFindMatch] :
         {Case{LayerType::LobbyRoomLayer, "other", true, false}, Case{LayerType::LobbyRoomLayer, "mine", false, false},
          Case{LayerType::PvPMenuLayer, "other", false, true}}) {
        Settle(QuickShowStack({from}, ShowLayerType::PopupFullScreen));
        LayerManager::Instance()->GetLayer(from)->SetShow(false);  // The buttons lie below.
        Tap("InitButton");
        EventManager::OnChangeCar.Raise(New<CarData>({.Id = 201, .InstanceID = car}));
        EXPECT_EQ(IsShown("EquipButton"), canEquip) << EnumName(from) << car;
        EXPECT_EQ(IsShown("FindMatchButton"), canFindMatch) << EnumName(from) << car;
    }
}

TEST_F(RoomReturn, ATabLeadsIntoOnlinePlayUnlessItIsHeld) {
    int questions = 0;
    ShowPopupChangePvPServer.Set([&] { ++questions; });
    ShowScene("gallery/rooms");
    // A hold of 1.2 seconds asks about the server once and must not count as a tap as well.
    Hold("PvpTab", 1.2);
    RunSeconds(1);
    EXPECT_EQ(questions, 1);
    EXPECT_THAT(Sent, IsEmpty());

    Tap("OtherTab");
    Tap("PvpTab");
    RunSeconds(1);
    EXPECT_EQ(questions, 1);
    EXPECT_EQ(Screen(), LayerType::PopupDownloadResourcesLayer) << "the tracks are missing in this test";
}

}  // namespace
}  // namespace menu
