#include "race/vehicle/car_computer.h"

#include "engine/core/frame_time.h"
#include "race/track/race_gate.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

void LocalCarComputer::Locate(Weak<BaseCarController> controller) {
    const auto track = RaceTrack::Instance();
    if (!track || !RacePathExtension::IsValid(track->Path())) return;

    _controller = controller;
    Path = track->Path();
    Relocate();

    const auto gate = RaceGate::Instance();
    const float pastGate = DistanceOnPath - (gate ? gate->Coordinate.Distance : 0);
    _previousDistance = DistanceOnPath;
    TraveledDistance = CurrentDistance = pastGate > 0 ? pastGate - Path->Length() : pastGate;
}

void LocalCarComputer::Relocate() {
    if (_controller) Project(Path->CalculateClosestPointOnPathData(_controller->GetTransform()->Position()));
}

void LocalCarComputer::JoinBeside(const BaseCarController& other) {
    Relocate();
    _previousDistance = DistanceOnPath;
    CurrentDistance = other.CurrentDistance() + WayFrom(other.DistanceOnPath());
    TraveledDistance = std::max(TraveledDistance, CurrentDistance);
}

void LocalCarComputer::Tick() {
    constexpr float WindowBehind = 0.2f;
    constexpr float WindowAhead = 4;
    if (!_controller) return;

    if (!RacePathExtension::IsValid(Path)) {
        Log::Error("For some reason, path is invalid. Try to find path");
        Path = RaceTrack::Instance()->Path();
    }
    Project(RacePathExtension::CalculateClosestPointOnPathData(
        *Path, _controller->GetTransform()->Position(), DistanceOnPath - WindowBehind, DistanceOnPath + WindowAhead));
    if (_controller->CurrentState == RacerState::Race) {
        AdvanceProgress();
        CountDownCooldowns();
    }
    _previousDistance = DistanceOnPath;
}

void LocalCarComputer::Project(RacePath::TimeOnPathData place) {
    TimeOnPathData = place;
    DistanceOnPath = Path->GetDistance(place);
    Projector = Path->GetDirectionalPoint(place);

    const Vector3 away = _controller->GetTransform()->Position() - Projector.Position;
    Offset = Dot(away, Projector.Right());
    Height = Dot(away, Projector.Normal);
}

float LocalCarComputer::WayFrom(float distanceOnPath) const {
    const float length = Path->Length();
    const float way = DistanceOnPath - distanceOnPath;
    if (way < -length / 2) return way + length;
    return way > length / 2 ? way - length : way;
}

void LocalCarComputer::AdvanceProgress() {
    CurrentDistance += WayFrom(_previousDistance);
    TraveledDistance = std::max(TraveledDistance, CurrentDistance);
    CurrentLapInFloat = CurrentDistance / Path->Length();
}

void LocalCarComputer::CountDownCooldowns() {
    auto& car = *_controller;
    for (float* const cooldown : {&car.InteractDecoCooldown, &car.InteractCooldown, &car.MagnetCooldown}) {
        if (*cooldown > 0) *cooldown -= Time::Delta();
    }
    if (car.MagnetCooldown <= 0) car.MagnetSlowDown = 0;
}

}  // namespace race
