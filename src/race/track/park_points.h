#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class RaceTrack;

enum class ParkPointType { LeftDriff, RightDriff, NoDriff };
DESCRIBED_ENUM(ParkPointType);

/// Where one car comes to rest after the finish. It is free while its object is switched off.
class ParkPoint : public Component {
public:
    DESCRIBED(ParkPoint);

    ParkPointType ParkType = ParkPointType::LeftDriff;
};

/// The park points of a track, on an object tagged "ParkPoint". On its first frame it settles onto the path and frees
/// them all.
class ParkPoints : public Component {
public:
    DESCRIBED(ParkPoints);

    static constexpr std::string_view Tag = "ParkPoint";

    std::vector<Weak<ParkPoint>> ParkPointList;

private:
    void WhenStarted() override;

    Weak<RaceTrack> _raceTrack;  ///< The scene's, unless given.
};

}  // namespace race
