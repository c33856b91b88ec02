#include "data/records/race/race_level.h"
#include "race/blackboard/game_world.h"
#include "race/session/leader_board_controller.h"
#include "race/session/start_grid.h"
#include "race/track/race_gate.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

using Grid = test::CarTest;
using CarList = List<Weak<BaseCarController>>;

TEST_F(Grid, StandingsSettleOverFramesAndAFinishedCarHoldsItsPlace) {
    LoadTrack();
    const CarList cars{AddPlayerCar(-30), AddCar(-10), AddCar(-20)};
    LeaderBoardController board(cars);
    int changes = 0;
    board.OnChange += [&](bool, float) { ++changes; };

    board.Update();
    EXPECT_EQ(board.CarLeaderBoard(), (CarList{cars[2], cars[1], cars[0]}));
    cars[2]->ManuallyChangeState(RacerState::Finish);
    board.Update();
    EXPECT_EQ(changes, 1);

    cars[2]->ManuallyChangeState(RacerState::Race);
    board.Update();
    EXPECT_EQ(board.CarLeaderBoard(), (CarList{cars[1], cars[2], cars[0]}));
    EXPECT_EQ(cars[2]->Data().GetValue(BlackboardKeys::Rank), 1);
    EXPECT_EQ(board.PlayerPosition(), 3);

    // The match server's times arrive after the cars.
    for (const auto& car : cars) car->StopRacing();
    for (int seat = 0; seat < cars.Count(); ++seat) cars[seat]->ActionTracker->FinishRaceTime.SetValue(60 + seat, 1000);
    board.Update();
    board.Update();
    EXPECT_EQ(board.CarLeaderBoard(), cars);
}

TEST_F(Grid, WhoeverIsKnockedOutStandsBehindThoseLeftAndThoseWhoWentBefore) {
    LoadTrack();
    const CarList cars{AddPlayerCar(-10), AddCar(-20), AddCar(-30), AddCar(-40)};
    StartRace();
    LeaderBoardController board(cars);
    // The last two go, one after the other. The first of them still rolls on, past everybody.
    board.EliminateACar(cars[3]);
    RunSeconds(1);
    board.EliminateACar(cars[2]);
    EXPECT_EQ(board.CarsLeft(), 2);
    cars[3]->GetTransform()->SetPosition(cars[0]->GetTransform()->Position() +
                                         20.0f * cars[0]->GetTransform()->Forward());
    RunSeconds(1);

    // The clock ends the race for the others together, and they all stop.
    board.SetCarsFinisedState();
    board.Update();
    board.ForceStopTheRace();
    board.Update();
    EXPECT_EQ(board.CarLeaderBoard(), cars);
}

TEST_F(Grid, ThePlayerStartsWhereTheModeSays) {
    UserData::SelectStage({0, 0});
    LoadTrack();
    UserData::HandOverRace();
    const auto gate = RaceGate::Instance();
    const auto points = gate->StartPoints();
    const CarList cars{AddCar(), AddCar(), AddCar(), AddCar(), AddCar()};
    const auto slotsIn = [&](ModePlay mode) {
        GameStatic::Setting()->Mode = mode;
        StartGrid::Place(cars, gate);
        return cars.Select([&](auto car) {
            const auto isHere = [&](const auto& point) { return point.Position == car->GetTransform()->Position(); };
            return static_cast<int>(std::ranges::find_if(points, isHere) - points.begin());
        });
    };

    const int drawn = slotsIn(ModePlay::Standard)[0];
    EXPECT_EQ(UserData::RaceData()->PlayerStartPositionSlot, drawn + 1);
    UserData::RaceData()->PlayerStartPositionSlot = 3;
    EXPECT_EQ(slotsIn(ModePlay::Standard), (List{2, 1, 0, 3, 4}));
    for (int draw = 0; draw < 10; ++draw) {
        const auto slots = slotsIn(ModePlay::Solo);
        EXPECT_GT(slots[0], slots[1]);
    }
    EXPECT_EQ(slotsIn(ModePlay::Rocket), (List{3, 1, 2, 0, 4}));

    const auto online = StartGrid::RandomCarIndies(6, 42);
    EXPECT_EQ(StartGrid::RandomCarIndies(6, 42), online);
    EXPECT_NE(StartGrid::RandomCarIndies(6, 43), online);
}

TEST_F(Grid, TheMonitorCountsStretchesOfDrivingByHand) {
    LoadTrack();
    const auto car = AddPlayerCar();
    car->IsAutoDrive = false;
    GameplayMonitor::Process(9);
    car->StartRacing();
    for (const auto& [isAuto, seconds] : {std::pair(false, 1.0f), {false, 1.0f}, {true, 1.0f}, {false, 3.0f}}) {
        car->IsAutoDrive = isAuto;
        GameplayMonitor::Process(seconds);
    }
    EXPECT_EQ(GameplayMonitor::Current().ControlTime, 5);
    EXPECT_EQ(GameplayMonitor::Current().ControlCount, 2);

    GameplayMonitor::Initialize();
    GameplayMonitor::Initialize();
    GameplayMonitor::Current().OnPerfectRev.Raise();
    EXPECT_EQ(GameplayMonitor::Current().PerfectRevCount, 1);
}

}  // namespace
}  // namespace race
