#include <gmock/gmock.h>

#include "data/rules/showroom/income.h"
#include "engine/gui/text/world_text.h"
#include "engine/platform/preferences.h"
#include "engine/render/picture.h"
#include "engine/scene/hidden.h"
#include "engine/scene/instantiate.h"
#include "engine/text/base64.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/events.h"
#include "menu/showroom/world/level_manager.h"
#include "menu/showroom/world/screen_shot.h"
#include "menu/stand/model/car_garage_holder_data.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "services/time/server_clock.h"
#include "tests/support/built_bundles.h"
#include "tests/support/content/gui_test.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

/// A showroom with a car on its first slot, and one on the first of the second floor. The second slot is free, and the
/// third is locked.
class Hall : public test::WithRoot<test::GuiTest, RootLayer::Menu> {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        test::MountBuiltBundles();
        DataManagerStatic::SetPlayerData(New<PlayerData>({.NickName = "Tess", .AccountId = "me"}));
        Player = New<PlayerData>({.NickName = "Tess",
                                  .AccountId = "me",
                                  .CarDatas = {Owned(101, "kestrel"), Owned(301, "comet")},
                                  .AccessoryDatas = {New<AccessoryData>({.instanceId = "wing",
                                                                         .itemId = 10142,
                                                                         .carDataEquipId = "kestrel",
                                                                         .Type = AccessoryType::Spoiler})}});
        LoadObjects(
            "[{name: Showroom, ShowRoomDataManager: {isMineShowRoom: IsMineShowRoom,"
            " currentShowRoomId: CurrentShowRoomId},"
            " ShowRoomNotifyManager: {}, ShowRoomCarManager: {carHolderContainer: Aside}, children: [{name: Aside}]},"
            " {use: showroom/Viewer}, {use: showroom/Avatar, viewer: Viewer}]");
    }

    /// Shows the showroom of the device's player, or of somebody else.
    void Open(bool isMine = true) {
        if (isMine) DataManagerStatic::SetPlayerData(Player);
        DataManagerStatic::UpdateListAccessoryData();
        ShowRoom->AccountID = isMine ? "me" : "you";
        ShowRoomUtilities::Current().CurrentShowRoomData = ShowRoom;
        ShowRoomDataManager::Instance()->LoadShowRoomData();
        RunFrames(5);
        Level = Instantiate(Content::Load<ShowRoom_LevelManager>("ShowRoomLevel"));
        Level->Setup(Named<ShowRoom_CharacterController>("Avatar"), Named<ShowRoom_Camera>("Viewer"));
        const auto shown = Level->SetData(Player, ShowRoom, isMine);
        RunFrames(60);
        ASSERT_TRUE(shown.IsDone());
    }

    static Shared<CarData> Owned(int design, String id) {
        return New<CarData>(
            {.Id = design, .InstanceID = id, .Level = 1, .BodyKitId = -1, .DecalId = -1, .Quality = Quality::Rare});
    }
    static std::int64_t Now() { return Rules::ToUnixMilliseconds(RequestResponeHandler::UtcNow()); }
    static Shared<ShowRoomSlot> Slot(int id, ShowRoomSlotState state, String car = {}) {
        const auto slot = New<ShowRoomSlot>({.Id = id, .State = state, .StartActiveTime = Now()});
        if (!car.IsNullOrEmpty())
            slot->Data = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = car});
        return slot;
    }
    static std::vector<int> Ids() {
        std::vector<int> ids;
        for (const auto& slot : Scenes::Find<ShowRoom_SlotManager>()->Slots()) ids.push_back(slot->ID());
        return ids;
    }
    static Weak<IShowRoom_Slot> SlotAt(int index) { return Scenes::Find<ShowRoom_SlotManager>()->Slots().at(index); }
    static std::string SpoilerOf(const Weak<IShowRoom_Slot>& slot) {
        const auto car = slot->FindInChildren<CarGarageHolderData>();
        return car ? car->CarBodySetup()->GetParent(AccessoryType::Spoiler)->Child(0)->Name() : "no car";
    }

    Shared<PlayerData> Player;
    Shared<ShowRoomData> ShowRoom = New<ShowRoomData>(
        {.Level = 1,
         .ShowRoomCarSlots = {Slot(0, ShowRoomSlotState::Actived, "kestrel"), Slot(1, ShowRoomSlotState::Unlocked),
                              Slot(2, ShowRoomSlotState::Locked), Slot(3, ShowRoomSlotState::Equiped, "sold"),
                              Slot(6, ShowRoomSlotState::Equiped, "comet")},
         .ShowRoomFloor = 1});
    Weak<ShowRoom_LevelManager> Level;
};

TEST_F(Hall, ShowsEachSlotAsItsRecordSays) {
    Open();
    const std::vector<ShowRoomSlotState> expected{ShowRoomSlotState::Actived, ShowRoomSlotState::Unlocked,
                                                  ShowRoomSlotState::Locked,  ShowRoomSlotState::Unlocked,
                                                  ShowRoomSlotState::Locked,  ShowRoomSlotState::Locked};
    for (int index = 0; index < 6; ++index) {
        EXPECT_EQ(SlotAt(index)->SlotState(), expected[index]) << index;
        EXPECT_EQ(SlotAt(index)->HasCarInSlot(), index == 0) << index;
    }
    EXPECT_EQ(ShowRoom->ShowRoomCarSlots[3]->State, ShowRoomSlotState::Unlocked)
        << "a car that was sold keeps its slot";
    EXPECT_EQ(Named<WorldText>("OwnerName")->GetText(), "TESS");
    EXPECT_EQ(Named<WorldText>("Wall/Level")->GetText(), "LEVEL 2");
}

TEST_F(Hall, ACoinTurnsOverACarWhileItsIncomeWaits) {
    Open();
    EXPECT_FALSE(Scenes::FindByName("Coin"));
    const float frame = std::exchange(FrameSeconds, 10 * 3600);
    RunFrames(3);
    FrameSeconds = frame;
    EXPECT_TRUE(Scenes::FindByName("Coin"));

    // As after a claim, which brings new records.
    ShowRoom->ShowRoomCarSlots = {Slot(0, ShowRoomSlotState::Actived, "kestrel")};
    ShowRoomEventManager::ClaimedLevelSlot.CallIfSet(List<int>{0});
    EXPECT_FALSE(Scenes::FindByName("Coin"));
}

TEST_F(Hall, ALongNameFitsTheWall) {
    Player->NickName = "WWWWWWWWWWWWWWWWWWWW";
    Open();
    EXPECT_NEAR(Named<WorldText>("OwnerName")->WorldBounds().Size.x, 8.8f, 0.1f);
}

TEST_F(Hall, ACarWearsItsPartsOnEveryFloorAndNoModelIsMadeTwice) {
    Open();
    EXPECT_THAT(SpoilerOf(SlotAt(0)), testing::HasSubstr("Spoiler_2"));
    const auto countObjects = [] { return Scenes::FindAll<Transform>(Inactive::Include).size(); };
    std::size_t objects = 0;
    for (int round = 0; round < 3; ++round) {
        for (const int floor : {1, 0}) {
            const auto change = Level->ChangeFloor(floor);
            RunSeconds(8);
            ASSERT_TRUE(change.IsDone());
            EXPECT_THAT(Ids(), testing::ElementsAre(6 * floor, 6 * floor + 1, 6 * floor + 2, 6 * floor + 3,
                                                    6 * floor + 4, 6 * floor + 5));
            EXPECT_THAT(SpoilerOf(SlotAt(0)), testing::HasSubstr(floor == 0 ? "Spoiler_2" : "HyperCar_Comet"));
        }
        if (round == 0) objects = countObjects();
    }
    EXPECT_EQ(countObjects(), objects);
}

TEST_F(Hall, AModelThatGoesToAnotherCarTakesItsPaint) {
    const auto painted = Player->CarDatas[0];
    painted->RimSurfaceId = 10102;
    Player->CarDatas[1]->RimSurfaceId = 30102;
    Player->CarDatas.Add(Owned(101, "plain"));
    ShowRoom->ShowRoomCarSlots.Add(Slot(7, ShowRoomSlotState::Equiped, "plain"));
    Open();
    const auto rimsAt = [](int index) {
        const auto car = SlotAt(index)->FindInChildren<CarGarageHolderData>();
        return SurfaceRenderers::Rims(*car).Live().at(0)->Overrides().GetColor("_Base");
    };
    const auto ordered = rimsAt(0);
    Await(Level->ChangeFloor(1));
    const auto stock = rimsAt(1);
    EXPECT_NE(stock, ordered);
    EXPECT_EQ(rimsAt(0), ordered) << "The car beside it has such rims too, and keeps them.";
    Await(Level->ChangeFloor(0));
    EXPECT_EQ(rimsAt(0), ordered);
}

TEST_F(Hall, ACarThatComesToAFreePlaceIsNotSeenBeforeItRises) {
    Player->CarDatas.Add(Owned(101, "plain"));
    ShowRoom->ShowRoomCarSlots.Add(Slot(7, ShowRoomSlotState::Equiped, "plain"));
    Open();
    const auto change = Level->ChangeFloor(1);
    const auto heightOfCar = [] {
        return SlotAt(1)->FindInChildren<CarGarageHolderData>(Inactive::Include)->GetTransform()->Position().y;
    };
    ASSERT_TRUE(RunUntil([] { return SlotAt(1)->HasCarInSlot(); }, 10));
    RunFrames(3);
    EXPECT_LT(heightOfCar(), -2);
    Await(change);
    EXPECT_NEAR(heightOfCar(), SlotAt(1)->GetTransform()->Position().y, 0.5f);
}

TEST_F(Hall, AVisitorSeesWhatTheOwnerHasFitted) {
    Open(false);
    EXPECT_THAT(SpoilerOf(SlotAt(0)), testing::HasSubstr("Spoiler_2"));
    EXPECT_FALSE(Scenes::FindByName("PlusSign")) << "a visitor cannot fill a free slot";
    EXPECT_FALSE(Scenes::FindByName("Locked")) << "nor buy one";
}

TEST_F(Hall, OfTwoFloorChangesTheLaterHolds) {
    Open();
    const auto first = Level->ChangeFloor(1);
    RunSeconds(0.5);
    const auto second = Level->ChangeFloor(0);
    RunSeconds(8);
    EXPECT_TRUE(first.HasFailed());
    EXPECT_TRUE(second.IsDone() && !second.HasFailed());
    EXPECT_EQ(SlotAt(0)->ID(), 0);
    EXPECT_THAT(SpoilerOf(SlotAt(0)), testing::HasSubstr("Spoiler_2"));

    EXPECT_THROW(Await(Level->ChangeFloor(9)), RangeError);
}

TEST_F(Hall, ACarGoesOutOfThePictureWhileItHidesTheAvatar) {
    const auto figure = Instantiate(Content::Load<ShowRoom_CharacterModel>("HarleyGirl"));
    Named<ShowRoom_CharacterController>("Avatar")->SetCharacter(figure);
    Open();
    Named<ShowRoom_Camera>("Viewer")->SetEnabled(false);
    const auto place = SlotAt(0)->GetTransform();
    const auto isHiddenFrom = [&](Vector3 eye) {
        figure->GetTransform()->SetPosition(place->TransformPoint({0, 0, 4}));
        Camera::Main()->GetTransform()->SetPosition(place->TransformPoint(eye));
        RunFrames(1);
        return IsHidden(*SlotAt(0)->FindInChildren<CarGarageHolderData>(Inactive::Include));
    };
    EXPECT_TRUE(isHiddenFrom({0, 1.6f, -3}));
    EXPECT_FALSE(isHiddenFrom({0, 1.6f, 9}));
}

TEST_F(Hall, TakesItsPictureForItsOwnerOnly) {
    const auto takePicture = [] {
        Scenes::Find<ScreenShotShowRoom>()->SaveScreenShot();
        return Preferences::GetString(ScreenShotShowRoom::PictureKey);
    };
    Open(false);
    EXPECT_EQ(takePicture(), "");
    Destroy(Level->GetObject());
    Open();
    const auto picture = Picture::Decode(FromBase64(takePicture()));
    EXPECT_EQ(picture.Width(), 225);
    EXPECT_EQ(picture.Height(), 400);
}

TEST_F(Hall, WithoutAServerNoCarIsMoved) {
    Open();
    std::vector<bool> outcomes;
    const auto note = [&](bool isDone) { outcomes.push_back(isDone); };
    ShowRoomEventManager::EquipSlot.Raise(0, Player->CarDatas[1], note);
    ShowRoomEventManager::EquipSlot.Raise(0, Player->CarDatas[0], note);  // It stands there already.
    ShowRoomEventManager::UnEquipSlot.Raise(0, note);
    RunSeconds(60);
    EXPECT_THAT(outcomes, testing::ElementsAre(false, false, false));
    EXPECT_THAT(SpoilerOf(SlotAt(0)), testing::HasSubstr("Spoiler_2"));
    EXPECT_EQ(ShowRoomEventManager::GetEquipedSlots()[0], "kestrel");
}

}  // namespace
}  // namespace menu
