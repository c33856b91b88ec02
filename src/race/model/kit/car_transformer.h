#pragma once

#include <vector>

#include "race/model/kit/car_body_setup.h"

namespace race {

/// A local pose.
struct CarTransformData {
    DESCRIBED(CarTransformData);

    CarTransformData() = default;
    /// Captures the transform's.
    explicit CarTransformData(Weak<Transform> transform);

    /// Gives it to the transform.
    void Setup(Weak<Transform> transform) const;

    Vector3 position;
    Vector3 rotation;  ///< Euler degrees.
    Vector3 scale;
};

/// A stance of the four wheels.
struct CarWheelsTransformData {
    DESCRIBED(CarWheelsTransformData);

    int id = 0;
    CarTransformData wheelBL, wheelBR, wheelFL, wheelFR;
};

/// A stance of the body.
struct LowerCarData {
    DESCRIBED(LowerCarData);

    int Id = 0;
    CarTransformData Data;
};

/// The stances that a complete set of accessories can give a menu car. An id below 1 is the normal stance, and an
/// unknown one changes nothing.
class CarTransformer : public Component {
public:
    DESCRIBED(CarTransformer);

    void ChangeCarWheelsTran(int id);
    void SetupWheelTrans(const CarWheelsTransformData& data);
    void ChangeCarBodyTran(int id);
    /// Gives every point of the body the same pose.
    void SetupBodyTrans(const LowerCarData& data);
    /// All zeros, the scale too, for an id without a stance.
    CarTransformData GetLowerCarValueById(int id) const;

    // These store the present pose under the id, unless that is taken.
    void AddCarWheelsTransformData(int id);
    void AddCarBodyTransformData(int id);

private:
    Weak<CarBodyData> carBodyData;
    std::vector<CarWheelsTransformData> carWheelsTransformDatas;
    std::vector<LowerCarData> lowerCarDatas;
    CarWheelsTransformData _carWheelsDefault;
    LowerCarData _lowerCarDataDefault;
};

}  // namespace race
