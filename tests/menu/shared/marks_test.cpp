#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/marks/customize_notify_control.h"
#include "menu/shared/marks/notify_blueprint_control.h"
#include "net/store/menu_slots.h"
#include "net/store/player.h"
#include "tests/support/game/root_test.h"

namespace menu {
namespace {

using Kind = CustomizeKind;

class Marks : public test::RootTest {
protected:
    void SetUp() override {
        WithRoot::SetUp();
        Enter("me");
    }

    static void Enter(const String& account) {
        DataManagerStatic::SetPlayerData(
            New<PlayerData>({.AccountId = account, .CarDatas = {New<CarData>({.Id = 101})}}));
        LoadObjects("{NotifyBlueprintControl: {}, CustomizeNotifyControl: {}}");
    }
    void Restart(const String& account) {
        RunSeconds(2);
        RestartGame();
        Enter(account);
    }
    static Weak<CustomizeNotifyControl> Dress() { return CustomizeNotifyControl::Instance(); }
    static Weak<NotifyBlueprintControl> Blueprints() { return NotifyBlueprintControl::Instance(); }
};

TEST_F(Marks, OutlastARestartAndBelongToOneAccount) {
    MenuSlots::AddBlueprintNotify(102);
    MenuSlots::AddDecalSurfaceNotify(101, 10103);
    Restart("me");
    EXPECT_TRUE(Blueprints()->IsHasNotify(102) && Blueprints()->IsHasNotify(0));
    EXPECT_FALSE(Blueprints()->IsHasNotify(101));
    EXPECT_TRUE(Dress()->CheckNotify(Kind::Decal, 101, 10103));

    DataManagerStatic::SetPlayerData(New<PlayerData>({.AccountId = "other"}));
    EXPECT_FALSE(Blueprints()->IsHasNotify(0) || Dress()->CheckCarNotify(101));
    Restart("me");
    EXPECT_FALSE(Blueprints()->IsHasNotify(0) || Dress()->CheckCarNotify(101));
}

TEST_F(Marks, AreGoneWhenThePlayerHasLooked) {
    int changes = 0;
    EventManager::OnCarCustomizeNotifyChange += [&](int) { ++changes; };
    EventManager::OnNotifyBlueprintChange += [&] { ++changes; };
    for (int time = 0; time < 2; ++time) {
        Dress()->AddNotify(Kind::Decal, 101, 1);
        Dress()->AddNotify(Kind::BodySurface, 101, 1);
    }
    Dress()->AddNotify(Kind::RimSurface, 102, 5);
    EXPECT_EQ(std::exchange(changes, 0), 5);
    EXPECT_TRUE(Dress()->HasData());

    Dress()->RemoveNotify(Kind::Decal, 101, 1);
    Dress()->RemoveNotify(Kind::BodySurface, 101, 1);
    Dress()->RemoveNotify(Kind::GlassSurface, 101, 1);
    EXPECT_FALSE(Dress()->CheckNotifyHas(Kind::Decal, 101));
    EXPECT_TRUE(Dress()->CheckNotifyHas(Kind::BodySurface, 101));
    Dress()->RemoveAll(Kind::BodySurface, 101);
    Dress()->RemoveAll(Kind::BodySurface, 101);
    EXPECT_EQ(std::exchange(changes, 0), 3);
    EXPECT_FALSE(Dress()->HasData()) << "The other marked car is not the player's.";

    Blueprints()->AddNotify(101);
    Blueprints()->AddNotify(102);
    Blueprints()->HitANotify(101);
    EXPECT_FALSE(Blueprints()->IsHasNotify(101));
    Blueprints()->HitAllNotify();
    EXPECT_FALSE(Blueprints()->IsHasNotify(0));
    EXPECT_EQ(changes, 4);
}

TEST_F(Marks, ADamagedFileCountsAsEmpty) {
    Files::Write(Platform::PersistentFolder() / "CarBlueprintNotifyV01.torvic", "TSOB???");
    EXPECT_FALSE(Blueprints()->IsHasNotify(0));
    Errors.Expect("CarBlueprintNotifyV01.torvic");
    Blueprints()->AddNotify(101);
    Restart("me");
    EXPECT_TRUE(Blueprints()->IsHasNotify(101));
}

}  // namespace
}  // namespace menu
