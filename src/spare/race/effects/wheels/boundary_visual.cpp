/*
 * Shows a wall at the road's edge while the car is off the road, and sparks and sound while it
 * touches the wall. The car's events choose the side and switch things on and off, and EachFrame
 * then only fades and places the wall on that side. Both setters store the side first, because
 * Wall() picks its renderer by it.
 */
#include "spare/race/effects/wheels/boundary_visual.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(BoundaryVisual, FIELD(_warningColor), FIELD(_hittingColor), FIELD(_hitBoundarySound), FIELD(_boundaryHeight),
         FIELD(_carWidth), FIELD(_boundaryOffset), FIELD(_acceptableDistance), FIELD(_inacceptableDistance),
         FIELD(_frictionRotation), FIELD(_boundaryEffectLeft), FIELD(_boundaryEffectRight),
         FIELD(_frictionCollideEffectLeft), FIELD(_frictionCollideEffectRight));

void BoundaryVisual::Listen(CarEvents& car) {
    On(car.OnEnterBoundary, &BoundaryVisual::HandleCarEnterBoundary);
    On(car.OnLeaveBoundary, &BoundaryVisual::HandleCarLeaveBoundary);
    On(car.OnEnterRoad, &BoundaryVisual::HandleCarEnterRoad);
    On(car.OnLeaveRoad, &BoundaryVisual::HandleCarLeaveRoad);
}

void BoundaryVisual::WhenStarted() {
    for (const auto& sparks : {_frictionCollideEffectLeft, _frictionCollideEffectRight})
        sparks->GetTransform()->SetLocalEulerAngles({0, _frictionRotation, 0});
}

void BoundaryVisual::EachFrame() {
    if (!_isInWarningZone) return;
    const auto& projector = _controller->Projector();
    const Vector3 right = projector.Right();
    // The distance from the middle of the road to the car's outer side. At an offset of 10 and the
    // default width it is 11.25, which leaves a gap of 3.25 to the wall and an alpha of about
    // 0.36.
    const float reach = std::abs(_controller->Offset()) + _carWidth / 2;
    Wall().Overrides().SetFloat(ShaderIDLib::Alpha,
                                Math::InverseLerp(_acceptableDistance, _inacceptableDistance, _boundaryOffset - reach));

    // A car that reaches past the boundary pushes the wall out with it: at an offset of 14 the
    // wall stands at 15.25, not 14.5.
    const float lateral = std::max(_boundaryOffset, reach) * (_isRight ? 1 : -1);
    Wall().GetTransform()->SetPositionAndRotation(projector.Position + Vectors::Up * _boundaryHeight + right * lateral,
                                                  LookRotation(right));
}

void BoundaryVisual::SetOffRoad(bool isRight, bool isOffRoad) {
    _isRight = isRight;
    _isInWarningZone = isOffRoad;
    Wall().SetEnabled(isOffRoad);
    // The colour is set on either change, so a wall does not come back in the hitting colour.
    Wall().Overrides().SetColor(ShaderIDLib::Color, _warningColor);
}

void BoundaryVisual::SetTouching(bool isRight, bool isTouching) {
    _isRight = isRight;
    const auto sparks = isRight ? _frictionCollideEffectRight : _frictionCollideEffectLeft;
    isTouching ? sparks->Play() : sparks->Stop();
    isTouching ? _hitBoundarySound->Play() : _hitBoundarySound->Stop();
    Wall().Overrides().SetColor(ShaderIDLib::Color, isTouching ? _hittingColor : _warningColor);
}

}  // namespace race
