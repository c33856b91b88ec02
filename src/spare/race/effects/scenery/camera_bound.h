#pragma once

#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Glows and grows as the camera turns to it, and keeps just inside the camera's range.
class SunFlare : public Component {
public:
    DESCRIBED(SunFlare);

private:
    void WhenStarted() override;
    void LateInFrame() override;

    Weak<Renderer> _renderer;
    // The glow and the scale follow the cosine between the view and the flare, over its range.
    float _minGlow = 2, _maxGlow = 5;
    float _minScale = 0.5f, _maxScale = 1.2f;
    float _minDot = 0.5f, _maxDot = 1;
    bool _moveWithCam = true;
    float _offsetPull = 0.1f;
    Vector3 _defaultPosition;
    Vector3 _defaultScale;
};

/// Keeps a mesh that its shader moves from being culled, by holding the bounds of its own copy in view.
class DisableFrustumCulling : public Component {
public:
    DESCRIBED(DisableFrustumCulling);

private:
    void WhenStarted() override;
    void LateInFrame() override;
    void WhenDestroyed() override { Destroy(_mesh); }

    Weak<MeshRenderer> _renderer;
    Weak<Mesh> _mesh;
};

/// Gives its object the camera's rotation.
class EffectFacingCamera : public Component {
public:
    DESCRIBED(EffectFacingCamera);

private:
    void LateInFrame() override;
};

}  // namespace race
