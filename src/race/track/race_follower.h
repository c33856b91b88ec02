#pragma once

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class RaceTrack;

/// Carries its object along the path at a steady speed.
class RaceFollower : public Component {
public:
    DESCRIBED(RaceFollower);

private:
    void EachFrame() override;

    Weak<RaceTrack> _track;  ///< The scene's, unless given.
    float _traveledDistance = 0;
    float _speed = 0;  ///< Metres a second.
};

}  // namespace race
