#pragma once

#include <vector>

#include "data/records/cars/car.h"
#include "engine/animation/tweens.h"
#include "engine/math/curve.h"
#include "menu/layer.h"
#include "race/model/kit/car_transformer.h"
#include "services/events/menu_enums.h"

namespace menu {

/// By a sequence of steps, or by two curves.
enum class CarGaraBodyShakeType { Type1, Type2 };
DESCRIBED_ENUM(CarGaraBodyShakeType);

/// Lets parts of a garage car bounce on their suspension. They rest at their parent's origin, or as far below it as the
/// car has been lowered.
class CarGaraBodyShake : public Component {
public:
    DESCRIBED(CarGaraBodyShake);

    CarGaraShakeCategory Category{};

    void Shake();
    /// The bounce in steps, which replaces a running one. Empty on an inactive object.
    Tween GetShakeSequence();
    /// Moves and turns the parts by this much from where content placed them.
    void LowerCar(const CarTransformData& offset);
    /// A bounce ends so far from the parent's origin.
    void RestAt(Vector3 lowered) { _lowered = lowered; }

private:
    struct Pose {
        Vector3 Position;
        Vector3 Angles;
    };

    void WhenCreated() override;
    Tween Step(Vector3 position, Vector3 angles, float turnSeconds) const;
    Routine ShakeByCurves();

    CarGaraBodyShakeType ShakeType{};
    std::vector<Weak<Transform>> bodyParts;
    Vector2 heightRange{0.03f, 0.06f};  ///< Of the second bounce, and of the first.
    Vector2 rotationRange{0.6f, 1};     ///< Of the two tilts, in degrees.
    Ease shakeEase = Ease::OutQuad;
    float shakeDuration = 0.7f;
    Curve shakePositionCurve;  ///< Both run from time 0 to 1.
    Curve shakeRotationCurve;

    std::vector<Pose> _origins;
    Vector3 _lowered;
    Tween _shakeSequence;
};

/// On the template of a garage car: passes the garage's requests on to its shakes.
class CarGaraBodyShakeManager : public Component {
public:
    DESCRIBED(CarGaraBodyShakeManager);

    Shared<data::Car> Car;  ///< Only this one's lowering counts; without it, any car's.

    void Shake(CarGaraShakeCategory category);
    /// Finishes with the bounce.
    Task<> ShakeCarAsync(CarGaraShakeCategory category);
    void LowerCar(Shared<data::Car> car, const CarTransformData& offset);
    /// For a car outside the garage, which is shaken by hand.
    void DisableShake();

private:
    void WhenCreated() override;
    Weak<CarGaraBodyShake> FindShake(CarGaraShakeCategory category) const;

    std::vector<Weak<CarGaraBodyShake>> carGaraBodyShakes;  ///< Empty: all on and below this object.
};

}  // namespace menu
