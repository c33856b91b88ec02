#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class ParkPoints;
class StoneArch;

/// Puts what the tutorial's layout holds on the world's blackboard, for the other scenes of the race.
class LayoutTutorialReference : public Component {
public:
    DESCRIBED(LayoutTutorialReference);

private:
    void WhenCreated() override;

    Weak<StoneArch> _stoneArch;
    Weak<ParkPoints> _parkPoints;  ///< For the bots.
    List<Weak<SceneObject>> _itemObjs;
    Weak<Transform> _BB1;  ///< Two billboards, for a cut-scene.
    Weak<Transform> _BB2;
    List<Weak<SceneObject>> _obstacleObj;
};

}  // namespace race
