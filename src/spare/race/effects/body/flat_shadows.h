#pragma once

#include "common/loops/discrete_updater.h"
#include "common/loops/game_loop.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/effects/body/shadows.h"
#include "race/layer.h"

namespace race {

/// The shadow of anything else, placed in two frames of three. Its shader's `_Boost` is its darkness.
class FakeShadow : public BlobShadow {
public:
    DESCRIBED(FakeShadow);
    FakeShadow() { _shadowBias = 0.01f; }

private:
    void WhenStarted() override { _defaultScale = _shadow->GetTransform()->LocalScale(); }
    void EachFrame() override;

    float _maxHeight = 1;
    float _minBoost = 0;
    float _maxBoost = 3;
    Vector3 _defaultScale;
};

/// The cheapest shadow: lays its own object on the road below a root, every second frame.
class FlatShadow : public Component, public INode {
public:
    DESCRIBED(FlatShadow);

    /// Without a root, takes the first "Body" of its hierarchy.
    void Setup();
    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override { DiscreteUpdater::AddEven(this); }
    void WhenDisabled() override { DiscreteUpdater::RemoveEven(this); }

    Weak<Transform> _root;
    Weak<Renderer> _renderer;
    float _maxDistance = 10;
    float _lift = 0.1f;
};

}  // namespace race
