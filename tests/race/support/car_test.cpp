#include "tests/race/support/car_test.h"

#include "common/events/channels.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/game_world.h"
#include "race/loop/core_updaters.h"
#include "race/track/race_gate.h"
#include "race/track/race_track.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace test {

using namespace race;

void CarTest::LoadTrack(const char* map) {
    GameStatic::SetRace({.LapCount = 3});
    GameWorld::Data().SetValue(BlackboardKeys::CurrentLevelIndex, -1);
    LoadObjects(
        "[{GameLoopUpdater: {}, DiscreteUpdater: {}}, {use: VehicleSystems}, {use: race/Items}, {use: Player}]");
    Scenes::Load(map, LoadMode::Additive);
    LocalUpdater::Init();
    RunFrames(2);
}

void CarTest::LoadFloor() {
    LoadTrack("Floor");
    _carTemplate = "FloorCar";
}

Weak<CarController> CarTest::AddCar(float distance, float offset) {
    const auto place = RaceTrack::Instance()->Path()->GetDirectionalPointAtDistance(
        RaceGate::Instance()->Coordinate.Distance + distance);
    const auto car = Instantiate(Content::Load<CarController>(_carTemplate), place.Position + place.Right() * offset,
                                 place.Rotation());
    car->Machine->SetStats(50, 10, 280, 4, {{110, 10.5f}, {173, 5.8f}, {180, 3.7f}}, 48, 1);
    car->Machine->SetNitroStats(25, 25);
    car->Machine->SetNitroSpeedStats(15, 220);
    car->GetObject()->SetActive(true);
    car->OnRespawn += [this] { ++Respawns; };
    Attach("Respawner", car);
    return car;
}

Weak<CarController> CarTest::AddPlayerCar(float distance, float offset) {
    const auto car = AddCar(distance, offset);
    Player::Ins()->Init(car);
    return car;
}

void CarTest::StartRace() {
    ChannelCenter::Invoke(Channels::CompleteLoading);
    RunSeconds(0.5);
    ChannelCenter::Invoke(Channels::StartRace);
}

void CarTest::Attach(const char* attachmentTemplate, Weak<BaseCarController> car) {
    Content::Load<Attachment>(attachmentTemplate)->AttachInstance(car);
}

}  // namespace test
