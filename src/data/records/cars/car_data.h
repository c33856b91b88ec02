#pragma once

#include "data/records/cars/car_base_index.h"
#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct Car;

/// The level of one of a car's combat items.
struct CombatItemLevel {
    DESCRIBED(CombatItemLevel);

    int CombatItemId{};
    int Level{};

    Shared<CombatItemLevel> Clone() const { return New<CombatItemLevel>(*this); }
};

/// A car that a player owns.
struct CarData {
    DESCRIBED(CarData);

    int Id{};             ///< Of its design, a `Car`.
    String InstanceID{};  ///< Names this very car in every operation.
    int Level{};
    bool IsLock{};
    CarState State{};
    int BodySurfaceId{};  ///< Below 1, the model's default paint shows.
    int RimSurfaceId{};
    int BodyKitId{};  ///< -1 for none.
    int DecalId{};    ///< -1 for none.
    data::Quality Quality{};
    List<Shared<CombatItemLevel>> CombatItemLevels{};
    /// Rolls in 0..1 that place the maximum stats within the quality's ranges.
    Shared<CarBaseIndex> IndexMaxValue{};
    String SubName{};  ///< The name that the player gave it.
    int GlassSurfaceId{};
    CarSpecialAttributes SpecialAttributes{};

    /// A deep copy.
    Shared<CarData> Clone() const;
    /// The car's maximum stats; zeros when the design has no ranges for its quality. Missing rolls count as 0.
    Shared<CarBaseIndex> GetCarMaxIndexValue(const Shared<Car>& carConfig) const;
};

/// The fragments held of one car. Enough of them merge into the car.
struct CarBlueprint {
    DESCRIBED(CarBlueprint);

    int CarId{};
    int FragmentAmount{};

    Shared<CarBlueprint> Clone() const { return New<CarBlueprint>(*this); }
};

}  // namespace data
