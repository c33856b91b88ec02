/*
 * Feeds shaders the values from which they shape a surface, through the property overrides of each
 * renderer. The ground strip is fitted to the ground by raycasts and then published, the smoke
 * puff moves its curve points and publishes them as it grows, and the stylized smoke publishes its
 * position every frame. Moving a point alone changes nothing in the first two until its values are
 * published again.
 */
#include "spare/race/effects/scenery/shaped_by_shader.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/physics/physics.h"
#include "engine/render/shader_property.h"
#include "race/effects/ramp.h"
#include "race/effects/shader_id_lib.h"

namespace race {

DESCRIBE(SetGroundBezierProperties::Strip, FIELD(Surface).Optional(), FIELD(Points));
DESCRIBE(SetGroundBezierProperties, FIELD(_ground), FIELD(_arrow), FIELD(_tiling), FIELD(_speed), FIELD(_speedDiff),
         FIELD(lengthRay), FIELD(layerMask), FIELD(_angleRota), METHOD(SetUp));
DESCRIBE(Smoke_Script, FIELD(_smokeMeshRenderer), FIELD(_curvePoints), FIELD(_speed), FIELD(_radiusMax),
         FIELD(_playAwake), FIELD(_colorBelow), FIELD(_colorAbove), FIELD(_colorStoke), FIELD(_colorOutline),
         METHOD(Play));
DESCRIBE(StylizedSmoke, FIELD(_renderers));

void SetGroundBezierProperties::SetUp() {
    constexpr int Passes = 2;
    constexpr Vector3 Lift{0, 0.05f, 0};
    for (std::size_t index = 0; index < _ground.Points.size(); ++index) {
        // The second pass casts from where the first one put the point, which a tilted up axis can
        // shift sideways. A point that finds no ground stays where it is.
        for (int pass = 0; pass < Passes; ++pass) {
            const auto found = GroundAt(*_ground.Points[index]);
            if (!found) break;
            // The arrow has no raycasts of its own: its points take the places found for the
            // ground points of the same index.
            for (const Strip* strip : {&_ground, &_arrow}) {
                if (index >= strip->Points.size()) continue;
                const auto point = strip->Points[index];
                point->SetPosition(found->first + Lift);
                // The handle goes second, because moving the point carries its child along.
                if (point->ChildCount() > 0) point->Child(0)->SetPosition(found->second + Lift);
            }
        }
    }
    // The shaders still hold the old places until both strips are published.
    WhenEnabled();
}

void SetGroundBezierProperties::WhenEnabled() {
    Publish(_ground);
    Publish(_arrow);
}

void SetGroundBezierProperties::Publish(const Strip& strip) const {
    if (!strip.Surface) return;
    auto& values = strip.Surface->Overrides();
    // The shader names count from 1, and a point and its tangent share a number, so it only goes
    // up after the second.
    for (int number = 1; const auto& point : strip.Points) {
        // The tangent is the handle's direction in the point's own space. A point without a handle
        // uses the right axis.
        const Vector3 tangent = point->ChildCount() > 0 ? Normalized(point->Child(0)->LocalPosition()) : Vectors::Right;
        values.SetVector(fmt::format("_Point{}", number), Vector4(point->LocalPosition(), 0));
        values.SetVector(fmt::format("_Tangle{}", number++), Vector4(tangent, 0));
    }
    values.SetVector("_Tiling", Vector4(_tiling, 0, 0));
    values.SetFloat("_Speed", _speed);
    values.SetFloat("_AddSpeed", _speedDiff);
}

std::optional<std::pair<Vector3, Vector3>> SetGroundBezierProperties::GroundAt(const Transform& point) const {
    constexpr float Aside = 5;
    const auto cast = [&](float aside) {
        // The ray starts level with this object, whatever the height of the point, so lengthRay is
        // measured from there.
        const Vector3 from = MathKit::WithY(point.Position() + point.Right() * aside, GetTransform()->Position().y);
        return Physics::Raycast({from, -point.Up()}, lengthRay, {layerMask});
    };
    // Ground on both sides gives the slope across the point: hits at heights 0 and 2 put the point
    // at 1 and its handle on the right hit. Hits that coincide would put the handle on the point
    // and leave no direction, so they fall through to the middle ray.
    if (const auto left = cast(-Aside), right = cast(Aside); left && right && !Approximately(left->Point, right->Point))
        return std::pair{(left->Point + right->Point) / 2.0f, right->Point};

    const auto hit = cast(0);
    if (!hit) return std::nullopt;
    // With the default angles and this object unturned, a normal of (0, 1, 0) becomes a tangent of
    // (1, 0, 0).
    return std::pair{hit->Point, hit->Point + Euler(_angleRota + GetTransform()->LocalEulerAngles()) * hit->Normal};
}

void Smoke_Script::Play() {
    // A ramp still running would write its own shares in between those of the new one. The default
    // speed of 5 gives Ramp 0.2.
    StopRoutines();
    StartRoutine(Ramp(1 / _speed, Bind(this, &Smoke_Script::Grow)));
}

void Smoke_Script::ResetValue() {
    StopRoutines();
    Grow(0);
}

void Smoke_Script::WhenCreated() {
    // The places must be kept before Grow first moves the points, since they are what it grows
    // towards. Fewer than four points make at() throw.
    for (std::size_t index = 0; index < _restPlaces.size(); ++index)
        _restPlaces[index] = _curvePoints.at(index)->LocalPosition();
    auto& values = _smokeMeshRenderer->Overrides();
    values.SetColor("_colorBelow", _colorBelow);
    values.SetColor("_colorAbove", _colorAbove);
    values.SetColor("_colorStoke", _colorStoke);
    values.SetColor("_colorOutline", _colorOutline);
}

void Smoke_Script::Grow(float share) {
    static const std::array<PropertyId, 4> curveIds{"_curve0", "_curve1", "_curve2", "_curve3"};
    static const PropertyId radiusId("_radiusMax");
    auto& values = _smokeMeshRenderer->Overrides();
    for (std::size_t index = 0; index < curveIds.size(); ++index) {
        // Share 0 gathers all points on the last one, 0.5 puts them halfway, and 1 brings them to
        // their rest places. The last point never moves.
        const Vector3 place = Lerp(_restPlaces.back(), _restPlaces[index], share);
        _curvePoints.at(index)->SetLocalPosition(place);
        values.SetVector(curveIds[index], Vector4(place, 0));
    }
    values.SetFloat(radiusId, _radiusMax * share);
    _smokeMeshRenderer->GetTransform()->SetLocalScale(Vector3(share));
}

void StylizedSmoke::WhenCreated() {
    // A list set in content wins. Otherwise inactive renderers count too, so that those switched
    // on later already have the centre.
    if (_renderers.empty()) _renderers = FindAllInChildren<Renderer>(Inactive::Include);
}

void StylizedSmoke::EachFrame() {
    for (const auto& renderer : _renderers)
        renderer->Overrides().SetVector(ShaderIDLib::Center, Vector4(GetTransform()->Position(), 0));
}

}  // namespace race
