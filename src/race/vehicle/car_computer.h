#pragma once

#include "race/track/race_path.h"

namespace race {

class BaseCarController;

/// Where a car is, measured from the track's centre line.
class BaseCarComputer {
public:
    virtual ~BaseCarComputer() = default;

    virtual void Tick() = 0;

    Shared<RacePath> Path;
    RacePath::TimeOnPathData TimeOnPathData;
    DirectionalPoint Projector;
    float DistanceOnPath = 0;  ///< From the line's first sample, within one lap.
    float Offset = 0;          ///< Positive to the right.
    float Height = 0;
    float CurrentDistance = 0;   ///< From the start gate, over all laps; negative on the grid.
    float TraveledDistance = 0;  ///< The greatest `CurrentDistance` so far.
    float CurrentLapInFloat = 0;
};

/// Follows its car through a short window of the line, so that a stretch which passes close by cannot confuse it.
/// Without a usable track it does nothing.
class LocalCarComputer final : public BaseCarComputer {
public:
    /// Searches the whole line for the car, and takes it to be on the grid.
    void Locate(Weak<BaseCarController> controller);
    /// Progress counts, and the car's cooldowns run, only while it races.
    void Tick() override;
    /// Moves the window ahead, after a jump.
    void SetDistanceAdditive(float distance) { DistanceOnPath += distance; }
    /// Finds the car again after it has been put down anywhere. The next tick counts the way there.
    void Relocate();
    /// Does that for a car that joins the race beside another, and puts it into that one's lap.
    void JoinBeside(const BaseCarController& other);
    void Dispose() { _controller = nullptr; }

private:
    void Project(RacePath::TimeOnPathData place);
    /// The shorter way around the lap; negative when it leads backwards.
    float WayFrom(float distanceOnPath) const;
    void AdvanceProgress();
    void CountDownCooldowns();

    Weak<BaseCarController> _controller;  ///< Absent without a track.
    float _previousDistance = 0;
};

}  // namespace race
