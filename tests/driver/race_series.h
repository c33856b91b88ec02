#pragma once

#include "tests/driver/race_run.h"

namespace driver {

/// What the process holds.
struct Census {
    static Census Take();
    std::string ToString() const;
    /// Reads what `ToString` has written.
    static Census Read(const std::string& text);

    int Objects = 0;  ///< In scenes, active or not, so those in pools too.
    int Assets = 0;
    int SoundSources = 0;
    int ParticleSystems = 0;
    double HeapMegabytes = 0;  ///< In use.
    double ResidentMegabytes = 0;
};

/// From the intro through start-up, without the tutorial, until the first race shows. The device is offline unless
/// the driver has a server.
void LaunchIntoRace(Driver& driver);

/// Launches the game and plays one stage again and again, by way of the menu scene. Gives a census after each race.
std::vector<Census> PlayRaceSeries(Driver& driver, const RaceOptions& stage, int count);

}  // namespace driver
