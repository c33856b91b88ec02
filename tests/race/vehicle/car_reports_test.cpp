// What a car tells the relay of an online race, and the analytics of a local one.

#include "common/events/static_event_broker.h"
#include "race/blackboard/game_world.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "race/vehicle/rev/rev.h"
#include "services/race/game_static.h"
#include "tests/race/support/car_test.h"
#include "tests/support/game/analytics_lines.h"

namespace race {

namespace {

// Loads the track before it adds the player's car, which needs a road to stand on.
class CarReportsTest : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadTrack();
        Car = AddPlayerCar();
    }

    Weak<CarController> Car;
};

TEST_F(CarReportsTest, OnlineTheRelayHearsOfThePlayersRevNitroAndFinish) {
    GameStatic::SetNetwork(GameMode::PvP);
    // The handlers hold copies of this list, but the copies share their items, so what they add is
    // seen here.
    const auto heard = List<std::string>::New();
    Car->OnHeraldApplyRev += [list = heard](float amount) mutable { list.Add(fmt::format("rev {}", amount)); };
    Car->OnHeraldUseNitro += [list = heard]() mutable { list.Add("nitro"); };
    Broker().OnFinishRaceLocalPvP += [list = heard]() mutable { list.Add("finish"); };

    Car->NitroTank->SetNitroStartGame(10);
    StartRace();
    RunSeconds(1);
    // The tank is empty, so this try must not be reported. Only the one after the refill is.
    Car->playerLaneControl->UseNitro();  // The start has burnt it all.
    Car->NitroTank->SetNitroStartGame(10);
    Car->playerLaneControl->UseNitro();
    Car->StopRacing();
    // The finish is reported with a delay: after 0.9 seconds the list still has two entries, and
    // after 1.1 it has three.
    RunSeconds(0.9);
    EXPECT_EQ(heard.Count(), 2);
    RunSeconds(0.2);
    EXPECT_EQ(heard.Items(), (std::vector<std::string>{"rev 10", "nitro", "finish"}));
}

TEST_F(CarReportsTest, ARelayedRevFillsAPeersTankAddsToABotsAndLeavesThePlayerAlone) {
    GameStatic::SetNetwork(GameMode::PvP);
    const auto bot = AddCar(-30);
    bot->IsPvPBot = true;
    // Each tank starts at 5 and is sent 30. The peer's is set to 30, the bot's becomes 5 + 30 =
    // 35, and the player's stays at 5. No time runs before the check, so nothing has been burnt
    // yet.
    for (const auto& [car, amount] : {std::pair{AddCar(-20), 30.0f}, {bot, 35}, {Car, 5}}) {
        car->NitroTank->SetNitroStartGame(5);
        car->Find<Rev>()->RpcApplyRev(30);
        EXPECT_EQ(car->NitroTankAmount(), amount);
        EXPECT_EQ(car->IsNitroring(), car != Car);
    }
}

TEST_F(CarReportsTest, OnlyThePlayersPickupsBurnsAndBoostsAreLogged) {
    GameWorld::Data().SetValue(BlackboardKeys::CurrentLevelIndex, 0);
    // Both cars get the same effects, so a single line per event proves that the other car's were
    // left out.
    for (const auto& car : {Car, AddCar(-30)}) {
        car->NitroTank->SetNitroStartGame(5);
        for (const auto* effect : {"NitroRefill", "NitroAttachment", "BoosterAttachment"}) Attach(effect, car);
    }
    for (const auto* name : {"ingame_nitro_get", "ingame_nitro_use", "ingame_boostpad_get"})
        ASSERT_EQ(test::AnalyticsLines(name).size(), 1U) << name;
    // The logged level is the one from before the refill was added.
    EXPECT_EQ(test::AnalyticsLines("ingame_nitro_get")[0]["nitro_bar"], 5);
}

}  // namespace

}  // namespace race
