#pragma once

#include <vector>

#include "engine/scene/transform.h"

namespace engine {

struct TargetGroupMember {
    DESCRIBED(TargetGroupMember);

    Weak<Transform> Target;
    float Weight = 1;
    float Radius = 1;
};

/// Stands at the weighted middle of several things, for a virtual camera to follow or look at. Members that are gone,
/// inactive or without weight do not count.
class TargetGroup : public Component {
public:
    DESCRIBED(TargetGroup);

    /// Moves its object to the middle. A camera that targets it calls this.
    void Refresh();
    /// Of the ball around the middle that holds the members. One lighter than the heaviest counts by its share.
    float Radius() const { return _radius; }

    std::vector<TargetGroupMember> Targets;

private:
    float _radius = 0;
};

}  // namespace engine
