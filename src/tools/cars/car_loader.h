#pragma once

#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "engine/core/dictionary.h"
#include "engine/gui/controls/input_field.h"
#include "engine/scene/transform.h"
#include "engine/tasks/task.h"
#include "tools/layer.h"

namespace tools {

struct AccessoryIdData {
    DESCRIBED(AccessoryIdData);

    AccessoryType Type{};
    int AccessoryId = 0;
};

struct GetCarData {
    DESCRIBED(GetCarData);

    int carId = 0;
    std::vector<AccessoryIdData> accessoryIdDatas;
    int surfaceId = 0;
};

/// Builds a car as races show it, dressed and painted, from the design alone, without a player who owns it.
class CarLoader : public Component {
public:
    DESCRIBED(CarLoader);

    using Accessories = Dictionary<AccessoryType, Shared<AccessoryData>>;

    /// Replaces whatever the parent holds. An accessory that the design lacks is left out; two of one type are an
    /// error.
    Task<> LoadCarTest();

    /// The car that was built last, whatever the arguments; only without one is there a new one. Absent for an id
    /// below 1.
    static Task<Weak<SceneObject>> GetCarModel(int carId, Accessories accessoryEquips, int surfaceId);

    GetCarData getCarData;

private:
    static Task<Weak<SceneObject>> LoadCarModel();

    Weak<Transform> parent;
};

/// Where a tester writes what `CarLoader` is to build.
class CarLoaderForm : public Component {
public:
    DESCRIBED(CarLoaderForm);

    void Build();

private:
    Weak<CarLoader> _loader;
    Weak<InputField> _carId;
    Weak<InputField> _accessoryIds;  ///< Separated by spaces.
    Weak<InputField> _surfaceId;
};

}  // namespace tools
