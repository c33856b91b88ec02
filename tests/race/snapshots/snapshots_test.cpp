#include "race/items/field/oil_slick.h"
#include "race/items/hits/field_hits.h"
#include "race/items/pickups/game_item.h"
#include "race/snapshots/pickup_snapshots.h"
#include "race/snapshots/snapshot_records.h"
#include "race/snapshots/snapshot_spawner.h"
#include "tests/race/items/item_test.h"

namespace test {
namespace {

using namespace race;

TEST_F(ItemTest, APickupTakesOverWhetherAnotherDeviceHasIt) {
    LoadTrack();
    for (const auto* const key : {"ItemBox", "NitroPickup"}) {
        SCOPED_TRACE(key);
        const auto there = Place(key, {0, 50, 0})->Find<GameItem>(), here = Place(key, {0, 60, 0})->Find<GameItem>();
        const auto source = there->Find<IPersistentSnapShotObject>(), copy = here->Find<IPersistentSnapShotObject>();

        there->Die();
        there->DelayedRespawn(4.5f);
        copy->ApplySnapShot(source->GetSnapShotData());
        EXPECT_FALSE(here->Active());
        RunSeconds(4.3);
        EXPECT_FALSE(here->Active());
        RunSeconds(0.4);
        EXPECT_TRUE(here->Active());

        here->Die();
        copy->ApplySnapShot(source->GetSnapShotData());
        EXPECT_TRUE(here->Active());
        copy->ApplySnapShot(source->GetSnapShotData());
        EXPECT_TRUE(here->Active());

        copy->ApplySnapShot(New<OilSnapshotData>());
        Errors.Expect("ReconnectSync data is not");
        EXPECT_TRUE(here->Active());
    }
}

TEST_F(ItemTest, ASlickIsPouredAnewForItsOwner) {
    Race(-40);
    const auto data = New<OilSnapshotData>();
    data->OwnerId = 1;
    data->Position = Ahead(Rival, 60, 0);
    data->Rotation = Euler(0, 90, 0);
    NetDataWriter packet;
    packet.Put(*data);
    EXPECT_EQ(packet.Data().size(), 33);
    const auto received = New<OilSnapshotData>();
    NetDataReader reader(packet.Data());
    received->Deserialize(reader);

    Rival->CarAbilityControl->QuickReceiveBoxItem(New<Ability>(Item::Oil, 0));
    Scenes::Find<SnapshotSpawner>()->SpawnSnapshot({New<NitroNetworkSyncData>(), received});
    Errors.Expect("SnapshotSpawner: No factory for NitroNetworkSyncData");
    const auto slick = Scenes::Find<OilPuddle>();
    ASSERT_TRUE(slick);
    EXPECT_EQ(slick->Owner(), Rival);
    EXPECT_EQ(slick->GetTransform()->Position(), data->Position);
    EXPECT_TRUE(Gets<OilSkid>(User));
}

}  // namespace
}  // namespace test
