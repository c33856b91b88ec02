#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/math/vector.h"
#include "race/layer.h"

namespace race {

class DirectionArrow;

/// Lights a track's arrows as they come into view, fades them as the camera comes close, and switches off the rest.
class GivingDirectionArrows : public Component, public INode {
public:
    DESCRIBED(GivingDirectionArrows);

    /// Colours every arrow and switches it off.
    void Reload();
    void Process(float dt) override;

    std::vector<Weak<DirectionArrow>> ArrowDatas;

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }
    void WhenStarted() override { Reload(); }

    void Judge(DirectionArrow& arrow) const;
    bool ShouldFadeInArrow(Vector3 toArrow) const;
    bool ShouldFadeOutArrow(Vector3 toArrow) const;
    static bool IsOutOfDistanceRange(float sqrDistance);
    bool IsArrowInFront(Vector3 toArrow) const;
    static void ActivateArrow(DirectionArrow& arrow, float distance);

    Weak<Transform> _cameraTransform;
};

}  // namespace race
