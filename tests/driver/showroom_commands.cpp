/*
 * Script commands that enter the showroom, walk its hall, tap its slots and change its floor. Each
 * handler takes its arguments from Words in the order that its help text names them, then acts
 * through posted input, the showroom's shared state or its events. ShowHall puts a made-up
 * showroom into ShowRoomUtilities::Current() before it starts the load. Walk and TapSlot look for
 * objects of the open scene, so they need the showroom to be in view.
 */
#include "data/config/showroom_queries.h"
#include "engine/gui/rect_transform.h"
#include "engine/platform/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/entry/scene_changes.h"
#include "menu/showroom/events.h"
#include "menu/showroom/world/slot_manager.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/support/built_bundles.h"

namespace driver {
namespace {

using namespace menu;

void WaitForShowRoom(Driver& driver) {
    // The scene can already be there while the loading screen still covers it, so both are asked
    // for.
    driver.WaitUntil("the showroom",
                     [] { return Scenes::Named(ShowRoomUtilities::CarScene) && !Driver::Visible("LoadingScreen"); });
    driver.RunFrames(2);
}

/// The player's cars in turn, in every state that a slot can have.
void ShowHall(Driver& driver, Words& words) {
    const int carCount = static_cast<int>(words.Number());
    test::MountBuiltBundles();
    const auto player = DataManagerStatic::PlayerData();
    const auto showRoom = New<ShowRoomData>({.AccountID = player->AccountId, .Level = 2, .ShowRoomFloor = 1});
    for (int id = 0; id < 6; ++id) {
        const auto slot = New<ShowRoomSlot>({.Id = id, .State = ShowRoomSlotState::Unlocked});
        if (id < carCount) {
            // Slots 0 to 5 get the states 3, 4, 5, 3, 4, 5, so three cars are enough to show all
            // three. The remainder further down repeats cars when the player has too few: with two
            // cars, slot 4 shows the first again. An account needs at least one car unless CARS is
            // 0.
            slot->State = static_cast<ShowRoomSlotState>(3 + id % 3);
            slot->Data =
                New<ShowRoomItemData>({.Type = ShowRoomItemType::Car,
                                       .InstanceId = player->CarDatas[id % player->CarDatas.Count()]->InstanceID});
        }
        if (id == 5 && carCount < 6) slot->State = ShowRoomSlotState::Locked;
        showRoom->ShowRoomCarSlots.Add(slot);
    }
    ShowRoomUtilities::Current().CurrentShowRoomData = showRoom;
    ShowRoomUtilities::LoadingMainMenuToShowRoom();
    WaitForShowRoom(driver);
}

void Walk(Driver& driver, Words& words) {
    const auto right = static_cast<float>(words.Number());
    const auto up = static_cast<float>(words.Number());
    const Rect ring = Driver::Visible("Ring")->Find<RectTransform>()->ScreenRect();
    Input::PostPointerDown(ring.Center());
    driver.RunFrames();
    // Half the ring's width is full input: on a ring 200 wide, X 1 and Y 0 drag the finger 100 to
    // the right. The press got a frame of its own before this, so that the game sees it at the
    // centre first.
    Input::PostPointerMove(ring.Center() + Vector2(right, up) * 0.5f * ring.width);
    driver.RunSeconds(words.Number());
    Input::PostPointerUp(ring.Center() + Vector2(right, up) * 0.5f * ring.width);
    driver.RunFrames();
}

/// Taps the sign of a slot.
void TapSlot(Driver& driver, Words& words) {
    const int id = static_cast<int>(words.Number());
    const auto slot = Scenes::Find<ShowRoom_SlotManager>()->GetSlot(id);
    if (!slot) throw Failure("the floor in view has no such slot");
    // Aims 1.5 above the slot's own position, where the sign is. A hold of 0 makes it a tap.
    driver.Hold(Vector2(Camera::Main()->WorldToScreenPoint(slot->GetTransform()->Position() + Vectors::Up * 1.5f)), 0);
}

const CommandSet showRoomCommands{
    {"walk", "X Y SECONDS", "hold the showroom's joystick that far to the right and up, from -1 to 1", Walk},
    {"tap-slot", "SLOT", "tap a place for a car in the hall, by its number from 0", TapSlot},
    {"show-hall", "CARS", "enter a showroom that no server knows, with so many of the player's cars", ShowHall},
    {"change-floor", "FLOOR", "take the showroom's elevator, to a floor from 0",
     [](Driver& driver, Words& words) {
         const auto change = ShowRoomEventManager::OnReloadFloor(static_cast<int>(words.Number()));
         driver.WaitUntil("the other floor", [&] { return change.IsDone(); });
     }},
    {"begin-floor", "FLOOR", "the same, without waiting",
     [](Driver&, Words& words) { ShowRoomEventManager::OnReloadFloor(static_cast<int>(words.Number())); }},
};

}  // namespace
}  // namespace driver
