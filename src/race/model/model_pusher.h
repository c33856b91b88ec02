#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// Lifts the model beside it, for one frame at a time, when the road comes too close under an axle.
class ModelPusher : public Component, public INode {
public:
    DESCRIBED(ModelPusher);

    void Process(float dt) override;

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenStarted() override;
    void WhenDisabled() override { GameLoop::Remove(this); }

    /// From the middle between that wheel and the next to the road; infinite when there is none near.
    float ClearanceAt(int firstWheel) const;

    Weak<Transform> _model;
    std::vector<Weak<Transform>> _modelWheels;
    Vector3 _adjustment;  ///< This frame's lift, in the space of the model's parent.
};

}  // namespace race
