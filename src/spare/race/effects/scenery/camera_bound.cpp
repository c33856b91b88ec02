/*
 * Fits a flare, a mesh's bounds and an effect's rotation to the main camera. The work is done late
 * in the frame, and a frame without a camera changes nothing. SunFlare and DisableFrustumCulling
 * first need what their WhenStarted stores: the original pose, and a private mesh.
 */
#include "spare/race/effects/scenery/camera_bound.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(SunFlare, FIELD(_renderer), FIELD(_minGlow), FIELD(_maxGlow), FIELD(_minScale), FIELD(_maxScale),
         FIELD(_minDot), FIELD(_maxDot), FIELD(_moveWithCam), FIELD(_offsetPull));
DESCRIBE(DisableFrustumCulling, FIELD(_renderer));
DESCRIBE(EffectFacingCamera);

void SunFlare::WhenStarted() {
    _defaultPosition = GetTransform()->Position();
    _defaultScale = GetTransform()->LocalScale();
}

void SunFlare::LateInFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;

    const auto& eye = *camera->GetTransform();
    // The direction comes from the original position, since the object itself may be moved below.
    const Vector3 towards = Normalized(_defaultPosition - eye.Position());
    // With the default ranges a cosine of 0.75 gives 0.5, so a glow of 3.5 and a scale of 0.85.
    const float facing = Math::InverseLerp(_minDot, _maxDot, Dot(eye.Forward(), towards));
    _renderer->Overrides().SetFloat(ShaderIDLib::Boost, Math::Lerp(_minGlow, _maxGlow, facing));
    // The clamp keeps the flare from outgrowing its original scale, even where _maxScale is 1.2.
    GetTransform()->SetLocalScale(_defaultScale * Math::Clamp01(Math::Lerp(_minScale, _maxScale, facing)));
    if (_moveWithCam && towards != Vectors::Zero)
        GetTransform()->SetPosition(eye.Position() + towards * (camera->Far - _offsetPull));
}

void DisableFrustumCulling::WhenStarted() {
    // Changing the bounds of the shared mesh would affect its other users, so the renderer gets a
    // copy.
    _mesh = Mesh::Create(_renderer->SharedMesh()->Data());
    _renderer->SetSharedMesh(_mesh);
}

void DisableFrustumCulling::LateInFrame() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vector3 middle =
        camera->GetTransform()->TransformPoint(Vectors::Forward * ((camera->Near + camera->Far) / 2));
    // Bounds are in the object's own space, so the point halfway between the near and far planes
    // is converted back from the world.
    _mesh->SetBounds({GetTransform()->InverseTransformPoint(middle), Vectors::One});
}

void EffectFacingCamera::LateInFrame() {
    if (const auto camera = Camera::Main()) GetTransform()->SetRotation(camera->GetTransform()->Rotation());
}

}  // namespace race
