#pragma once

#include "engine/scene/scene_object.h"
#include "services/layer.h"

namespace services {

/// The layers that may put managers on the persistent root, in the order in which those are created.
enum class RootLayer { Services, Net, Ui, Race, Multiplayer, Social, Menu, Tools, App };
DESCRIBED_ENUM(RootLayer);

/// Makes the object whose managers outlive every scene: the template "PersistentRoot", and under it each template with
/// a layer's label ("RootServices", "RootNet" and so on). Once a run, before the first scene. A test program stops at
/// the `highest` layer that it links.
Weak<SceneObject> CreatePersistentRoot(RootLayer highest = RootLayer::App);

}  // namespace services
