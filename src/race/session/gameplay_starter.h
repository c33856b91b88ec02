#pragma once

#include "common/variables/variable_object.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

class GameItemSpatial;

/// Loads the map and the layout over the race scene, then switches on all that needs them.
class GameplayStarter : public Component {
public:
    DESCRIBED(GameplayStarter);

private:
    void WhenStarted() override { StartRoutine(Start()); }

    Routine Start();
    static void InstallLoopDriver();

    Weak<StringVariable> _mapName;
    Weak<StringVariable> _layoutName;
    Weak<Component> _manager;     ///< What sets the race up. Disabled until the track is there.
    Weak<SceneObject> _director;  ///< Inactive until then.
    Weak<GameItemSpatial> _gameItemSpatial;
};

}  // namespace race
