#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "menu/stand/model/car_garage_holder_data.h"

/// How a car that stands outside a race gets its parts and its looks: in the garage and in the showroom.
namespace menu::CarFitting {

/// The model of the car's body kit or, without one, of its design.
std::string ModelNameOf(const Car& design, const CarData& car);

/// Makes an accessory's model below `place`: four copies of a rim, one of anything else. Copies that content does not
/// have are absent.
Task<std::vector<Weak<SceneObject>>> MakePart(AccessoryType type, std::string model, Weak<Transform> place);
/// Puts those copies on the car, in place of what was there.
void FitPart(Weak<CarGarageHolderData> car, AccessoryType type, const std::vector<Weak<SceneObject>>& copies);

/// Presets of `CarTransformer`. 0 is the car as it was built.
struct Stance {
    int Wheels = 0;
    int Lowering = 0;
};
/// What the accessory sets bring that these parts complete. A stock part may be in the map as an absent one.
Stance StanceOf(int carId, const std::map<AccessoryType, Shared<Accessory>>& worn);

/// By the model's colour manager or, if it has none, by its material setup.
void ApplySurface(Weak<CarGarageHolderData> car, VehicleSurfaceType kind, int surfaceId, bool useTransition = false);

void ShowNameOnPlate(Weak<SceneObject> car, const String& name);

}  // namespace menu::CarFitting
