#pragma once

#include <map>
#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "data/records/enums/car_enums.h"
#include "engine/tasks/task.h"
#include "menu/stand/model/car_garage_holder_data.h"

namespace menu {

/// A car model of the showroom. What it wears stays on it from one slot to the next.
struct CarPoolData {
    std::string ModelName;
    Weak<SceneObject> CarModel;
    Weak<CarGarageHolderData> CarHolderData;
    std::map<AccessoryType, std::string> Parts;  ///< The models that are fitted.
    String CarInstanceId;                        ///< The car that it last was.
    bool IsCarInPool = true;
};

/// Lends car models to the slots and keeps them between two uses, so that no model is made twice for one place.
class ShowRoomCarManager : public MonoSingleton<ShowRoomCarManager> {
public:
    DESCRIBED(ShowRoomCarManager);

    /// Hidden, and preferably the one that the car has been before. Absent when content lacks the model.
    Task<Shared<CarPoolData>> GetCarInPool(std::string modelName, String carInstanceId);
    /// Takes a model back from its slot.
    void HideCar(const Shared<CarPoolData>& car);
    /// Takes all of them back.
    void ClearShowRoomCars();

private:
    Shared<CarPoolData> FindFree(const std::string& modelName, const String& carInstanceId) const;

    Weak<Transform> _carHolderContainer;  ///< Where the models wait.
    std::vector<Shared<CarPoolData>> _carPool;
};

}  // namespace menu
