#pragma once

#include "engine/core/shared.h"
#include "engine/core/weak.h"
#include "engine/scene/scene_object.h"
#include "services/layer.h"

namespace services {

class FirebaseEventBuilder;

/// What one scene leaves for the next. It lasts for the run, and nothing of it is saved.
class GameCache {
public:
    static GameCache& Current();

    bool IsOpenTutPvP() const { return _isOpenTutPvP; }
    /// Raises the broker's `OnOpenTutPvP` first, even when nothing changes, so a listener still reads the old value.
    void SetIsOpenTutPvP(bool isOpen);

    bool IsChainTrackingGamePlayTutStep = false;  ///< The steps after the race tutorial log their funnel steps.
    bool IsLoadingBTutorial = false;              ///< The first level is loading behind the start-up screen.
    bool IsInMainMenuTutorial = false;
    bool IsNotLoadingTutGara = false;  ///< The garage tutorial is not going to run.
    Weak<SceneObject>
        RootDowloadDataLayerObj;  ///< The start-up screen, which the first race destroys once it is ready.
    Shared<FirebaseEventBuilder>
        FireBaseEventStartGamePvP;  ///< Matchmaking prepares it; the race completes and logs it.

private:
    bool _isOpenTutPvP = false;
};

}  // namespace services
