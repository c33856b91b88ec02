#pragma once

#include "engine/core/event.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

enum class SpeedZoom { Nitro, Booster };

/// What the car needs of the cameras and of the results, which fill these in. All may stay empty.
struct VehicleSlots {
    /// The player's car begins (true) or ends an effect that widens the camera's view.
    Event<SpeedZoom, bool> OnSpeedZoom;
    /// From the car's action tracker: seconds since the start.
    Handler<float(Weak<BaseCarController>)> RaceTime;
    /// From the same: how much of the race it has driven, in percent.
    Handler<float(Weak<BaseCarController>)> CompletedPathPercent;
};

}  // namespace race
