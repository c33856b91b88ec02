/*
 * Lays shadows on the ground found by a ray and fades them with height. One kind drives the
 * darkness in its shader, the other the alpha of a black colour. Both write overrides on their
 * renderer.
 */
#include "spare/race/effects/body/flat_shadows.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/math/rotation.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(FakeShadow, FIELD(_maxHeight), FIELD(_minBoost), FIELD(_maxBoost));
DESCRIBE(FlatShadow, FIELD(_root).Optional(), FIELD(_renderer), FIELD(_maxDistance), FIELD(_lift));

void FakeShadow::EachFrame() {
    // Skips frames 0, 3, 6 and so on, and the shadow stays where it was.
    if (Time::FrameCount() % 3 == 0) return;
    const auto hit = FindGround(2 * _maxHeight);
    if (!hit) return;

    _shadow->GetTransform()->SetPosition(hit->Point + Vectors::Up * _shadowBias);
    LieOn(hit->Normal, _defaultScale);
    const float height = GetTransform()->Position().y - hit->Point.y;
    // On the ground the boost is _maxBoost, at _maxHeight it is _minBoost. With 3 and 0, half the
    // height gives 1.5.
    _shadow->Overrides().SetFloat(ShaderIDLib::Boost, Math::Lerp(_maxBoost, _minBoost, height / _maxHeight));
}

void FlatShadow::Setup() {
    if (!_root) _root = Helper::FindTransformInChildrenWithName(GetObject()->Root(), "Body");
}

void FlatShadow::Process(float) {
    if (!_root) return;
    const auto hit = GroundUnder(*_root, _maxDistance);
    // With no ground in reach the shadow is hidden, and shown again at the next hit.
    _renderer->SetEnabled(hit.has_value());
    if (!hit) return;

    GetTransform()->SetPositionAndRotation(hit->Point + hit->Normal * _lift,
                                           LookRotation(ProjectOnPlane(_root->Forward(), hit->Normal), hit->Normal));
    // Of a reach of 10, a distance of 2.5 gives an alpha of 0.75.
    _renderer->Overrides().SetColor(ShaderIDLib::BaseColor, Colors::Black.WithAlpha(1 - hit->Distance / _maxDistance));
}

void FlatShadow::WhenCreated() {
    Setup();
    if (_root) return;
    Log::Error("Shadow doesn't have root");
    SetEnabled(false);
}

}  // namespace race
