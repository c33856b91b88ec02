#pragma once

#include "race/vehicle/car_controller.h"
#include "tests/support/game/root_test.h"

namespace test {

/// Cars without models on a map, with only the loops and systems that they need.
class CarTest : public RootTest {
protected:
    static constexpr const char* Coast = "Env_Race01_Sec02.1";

    /// For a local race of three laps.
    void LoadTrack(const char* map = Coast);
    /// In place of a real map, for tests of the driving itself: a flat road, on which the cars have settings that no
    /// change to the game's cars reaches.
    void LoadFloor();
    /// A starter car on the road, so far from the gate, with its respawner. It has yet to start racing.
    engine::Weak<race::CarController> AddCar(float distance = -10, float offset = 0);
    /// The same, as the player's.
    engine::Weak<race::CarController> AddPlayerCar(float distance = -10, float offset = 0);
    /// Ends the loading, lets the cars settle and gives the start signal.
    void StartRace();
    static void Attach(const char* attachmentTemplate, engine::Weak<race::BaseCarController> car);

    int Respawns = 0;

private:
    const char* _carTemplate = "RaceCar";
};

}  // namespace test
