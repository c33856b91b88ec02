#pragma once

#include <map>
#include <set>
#include <vector>

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "engine/core/event.h"
#include "menu/layer.h"

namespace menu {

/// Which of the player's cars a list shows. An empty part restricts nothing.
struct GarageFilterData {
    bool IsEmpty() const { return Categories.empty() && Qualities.empty() && CarTypes.empty() && CarIds.empty(); }
    /// A car without a design never passes.
    bool Accepts(const CarData& car) const;
    /// The same, without regard to `CarIds`.
    bool AcceptsKind(const CarData& car, const Car& design) const;
    bool HasCar(int carId) const;

    std::vector<CarCategory> Categories;
    std::vector<Quality> Qualities;
    std::vector<CarType> CarTypes;
    std::map<CarType, std::set<int>> CarIds;  ///< Single models, by the type of their design.
};

/// A list of the player's cars that the filter popup narrows.
class IOwnerCarPanel {
public:
    virtual void FilterCar(GarageFilterData filterData) = 0;

    Event<> OnInit;  ///< The list has been filled with all cars, which ends the filter.

protected:
    ~IOwnerCarPanel() = default;
};

}  // namespace menu
