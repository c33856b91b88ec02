/*
 * Tests one car against the filter: the values within a part are alternatives, while the parts
 * must all agree.
 */
#include "menu/shared/car_filter/garage_filter_data.h"

#include <algorithm>

#include "data/config/car_queries.h"

namespace menu {
namespace {

template <class T>
bool Allows(const std::vector<T>& chosen, T value) {
    return chosen.empty() || std::ranges::count(chosen, value) > 0;
}

}  // namespace

bool GarageFilterData::Accepts(const CarData& car) const {
    const auto design = ConfigData::GetCarById(car.Id);
    return design && AcceptsKind(car, *design) && (CarIds.empty() || HasCar(car.Id));
}

// Quality comes from the player's car, category and type from its design. With Qualities {Epic}
// and CarTypes {Sport}, an Epic Pickup fails on its type.
bool GarageFilterData::AcceptsKind(const CarData& car, const Car& design) const {
    return Allows(Qualities, car.Quality) && Allows(Categories, design.Category) && Allows(CarTypes, design.Type);
}

bool GarageFilterData::HasCar(int carId) const {
    return std::ranges::any_of(CarIds, [carId](const auto& ofType) { return ofType.second.contains(carId); });
}

}  // namespace menu
