#pragma once

#include "engine/core/dictionary.h"
#include "menu/showroom/cars/showroom_car_manager.h"
#include "menu/stand/holder/car_fitting.h"

namespace menu {

/// Stands a car on a slot of the showroom, with the parts and paint that it has in the garage.
class ShowRoom_CarSlotSetup : public Component {
public:
    DESCRIBED(ShowRoom_CarSlotSetup);

    using EquippedParts = Dictionary<AccessoryType, Shared<AccessoryData>>;
    using StockModels = Dictionary<AccessoryType, String>;

    /// Ends when the car stands there, or when a later call has taken over.
    Task<> SetupCar(Shared<CarData> carData, EquippedParts parts, String ownerName);
    void ClearCar();
    /// Bounces it on its suspension.
    void ShakeCar();

private:
    Task<> FitParts(Shared<CarPoolData> car, StockModels stock, EquippedParts parts);
    Task<> FitPart(Shared<CarPoolData> car, AccessoryType type, std::string model);
    Task<> Paint(Shared<CarPoolData> car, Shared<CarData> carData);
    void TakeStance(const CarPoolData& car, const Shared<Car>& design) const;

    Weak<Transform> carSpawnParent;  ///< Hidden while a car is dressed.
    Weak<Transform> tempPlace;       ///< Where a part is made before it is fitted.

    Shared<CarPoolData> _carPoolData;
    /// The designs of the parts, which decide the sets. Stock parts are not among them.
    std::map<AccessoryType, Shared<Accessory>> _accessoryDataEquipped;
    int _latestSetup = 0;
};

}  // namespace menu
