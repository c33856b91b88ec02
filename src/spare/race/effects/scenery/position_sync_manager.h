#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/effects/scenery/position_sync.h"
#include "race/layer.h"

namespace race {

/// Moves marked objects with their parents without a hierarchy. The world position that a child has when the manager
/// prepares is from then on its place in the parent's space.
class PositionSyncManager : public Component {
public:
    DESCRIBED(PositionSyncManager);

    /// Takes every active marked object, and links it to the marked object directly above it. Prepare afterwards.
    void Setup();
    // Take the objects out of their hierarchy, and put them back.
    void Split();
    void Merge();
    /// Runs at creation.
    void PrepareDataForJob();

private:
    struct Link {
        Weak<Transform> Child;
        Weak<Transform> Parent;
        Vector3 Offset;
    };

    void WhenCreated() override { PrepareDataForJob(); }
    void EachFrame() override;

    std::vector<Weak<PositionSync>> positionSyncs;
    std::vector<Link> _links;
};

}  // namespace race
