#pragma once

#include "tests/driver/driver.h"

namespace driver {

/// What the frames of a race have cost, apart from time.
struct FrameCosts {
    int MostDrawCalls = 0;
    double MeanDrawCalls = 0;
    int Triangles = 0;  ///< At most, in 95 % of the frames.
    int Frames = 0;     ///< From the start signal on, as is the next.
    int AllocatingFrames = 0;
    int CompiledPrograms = 0;  ///< The same. More than 0 if drawing began only with the race.
};

/// Plays the race that has been entered with a `ScriptedPlayer`, until its finish. Every frame is drawn as a dry run.
FrameCosts MeasureRaceFrames(Driver& driver);
/// The same for a second of whatever is in view.
FrameCosts MeasureViewFrames(Driver& driver);

/// What the textures and targets take on the graphics device.
double PictureMegabytes();

}  // namespace driver
