#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

struct AccessoryData;

/// The stats and the price of one body-kit step.
struct UpgradeInfo {
    DESCRIBED(UpgradeInfo);

    float Speed{};
    float Acceleration{};
    float Durable{};
    float NitroTime{};
    Shared<data::Price> Price{};

    /// Adds the accessory's raw rolls. The result has no price.
    UpgradeInfo operator+(const AccessoryData& accessory) const;
};

/// A set of parts that restyles one car model.
struct BodyKit {
    DESCRIBED(BodyKit);

    int Id{};
    Dictionary<AccessoryType, int> AccessoryIds{};  ///< The design that it puts in each slot.
    String Name{};
    Shared<data::Price> Price{};
    int CarId{};
    String Model2D{};
    data::Quality Quality{};
    float LowerValue{};
    int DecalId{};
    int SurfaceId{};
    int WheelTransformerId{};
    String Model3D{};  ///< When not empty, a car that wears the kit is built from this model.
    Shared<UpgradeInfo> BaseInfos{};
    List<Shared<UpgradeInfo>> UpgradeInfos{};
};

}  // namespace data
