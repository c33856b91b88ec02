#pragma once

#include "common/layer.h"
#include "engine/scene/component.h"

namespace common {

/// The engine's frame callbacks as events, which go on while the game is paused, and a host for the routines of
/// whoever has none. It ends with its scene.
class Updater : public Component {
public:
    DESCRIBED(Updater);

    /// Made on demand, so never absent.
    static Weak<Updater> Instance();

    Event<> OnUpdate;
    Event<> OnFixedUpdate;
    Event<> OnLateUpdate;

private:
    void EachFrame() override { OnUpdate.Raise(); }
    void EachPhysicsStep() override { OnFixedUpdate.Raise(); }
    void LateInFrame() override { OnLateUpdate.Raise(); }
};

}  // namespace common
