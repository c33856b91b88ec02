#include "race/track/race_track.h"
#include "race/vehicle/driving/respawner.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

class RespawnTest : public test::CarTest, public testing::WithParamInterface<const char*> {};

TEST_P(RespawnTest, ACarThatIsPutBackAnywhereDrivesOn) {
    constexpr float Apart = 100;  // Far enough for the cars to stay out of each other's way.
    constexpr float Step = 5;
    LoadTrack(GetParam());
    const float length = RaceTrack::Instance()->Path()->Length();
    for (float first = 0; first < Apart; first += Step) {
        std::vector<Weak<CarController>> cars;
        for (float at = first; at < length - Apart; at += Apart) cars.push_back(AddCar(at));
        StartRace();
        RunFrames(5);  // Until the start's lock has let go.
        for (const auto& car : cars) car->FindAttachment<Respawner>()->Respawn();
        RunSeconds(4);
        for (const auto& car : cars) {
            EXPECT_GT(car->Rb()->Speed(), 15) << "at " << car->DistanceOnPath() << " m";
            DestroyNow(car->GetObject());
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Maps, RespawnTest,
                         testing::Values("Env_Race01_Sec02.1", "Env_Race02_Sec01.1", "Env_Race03_Sec01.1",
                                         "Env_Race04_Sec01.1", "Env_Race05_Sec01.1", "Env_Race06_Sec01.1"));

}  // namespace
}  // namespace race
