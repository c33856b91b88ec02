#pragma once

#include "engine/core/global.h"
#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class LaneObject;
class RacePath;

/// All that the bots know of the road.
struct AICenter {
    static AICenter& Current() { return Global<AICenter>(); }
    static void ManualReload() { Current().ObstacleInfos.Clear(); }

    Shared<RacePath> Path;
    List<Weak<LaneObject>> ObstacleInfos;  ///< They add and remove themselves.
};

/// Gives `AICenter` the path of each race.
class AICenterBehaviour : public Component {
public:
    DESCRIBED(AICenterBehaviour);

    void Init();

private:
    void WhenCreated() override { Init(); }
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}  // namespace race
