#include "tools/cars/car_loader.h"

#include <charconv>

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/text/strings.h"
#include "race/model/car_model_controller.h"
#include "race/model/vehicle_model_controller.h"

namespace tools {

DESCRIBE(AccessoryIdData, FIELD(Type), FIELD(AccessoryId));
DESCRIBE(GetCarData, FIELD(carId), FIELD(accessoryIdDatas), FIELD(surfaceId));
DESCRIBE(CarLoader, FIELD(getCarData), FIELD(parent), METHOD(LoadCarTest));
DESCRIBE(CarLoaderForm, FIELD(_loader), FIELD(_carId), FIELD(_accessoryIds), FIELD(_surfaceId), METHOD(Build));

namespace {

/// What both ways to a car share.
struct CarToLoad {
    int Id = 0;
    int SurfaceId = 0;
    CarLoader::Accessories Equips;
    Weak<Transform> Parent;
    Weak<SceneObject> Model;
};

Shared<AccessoryData> DrawAccessory(const Accessory& design) {
    const auto& info = *design.AccessoryBaseInfo;
    const auto drawn = New<AccessoryData>();
    drawn->itemId = design.Id;
    drawn->speed = static_cast<float>(info.GetRandomSpeed());
    drawn->acceleration = static_cast<float>(info.GetRandomAcceleration());
    drawn->durable = static_cast<float>(info.GetRandomDurable());
    drawn->nitro = static_cast<float>(info.GetRandomNitroTime());
    drawn->carDataEquipId = "";
    drawn->carDefaultId = -1;
    return drawn;
}

/// By slot, for the type that each has by design.
List<String> ModelsOf(const CarLoader::Accessories& equips) {
    const List<String> models{std::vector<String>(AccessorySlotCount)};
    for (const auto& [type, equip] : equips) {
        if (const auto design = ConfigData::GetAccessoryById(equip->itemId))
            models[AccessorySlot(design->Type)] = design->Model;
    }
    return models;
}

}  // namespace

Task<> CarLoader::LoadCarTest() {
    for (const auto& child : parent->GetObject()->Children()) DestroyNow(child);
    auto& car = Global<CarToLoad>();
    car = {.Id = getCarData.carId, .SurfaceId = getCarData.surfaceId, .Equips = Accessories::New(), .Parent = parent};
    for (const auto& [type, id] : getCarData.accessoryIdDatas) {
        if (const auto design = ConfigData::GetAccessoryById(id)) car.Equips.Add(type, DrawAccessory(*design));
    }
    car.Model = co_await LoadCarModel();
}

Task<Weak<SceneObject>> CarLoader::GetCarModel(int carId, Accessories accessoryEquips, int surfaceId) {
    auto& car = Global<CarToLoad>();
    car.Id = carId;
    car.Equips = std::move(accessoryEquips);
    car.SurfaceId = surfaceId;
    if (!car.Model) car.Model = co_await LoadCarModel();
    co_return car.Model;
}

Task<Weak<SceneObject>> CarLoader::LoadCarModel() {
    const CarToLoad wanted = Global<CarToLoad>();
    if (wanted.Id < 1) co_return nullptr;

    const auto key = LoadingHelper::GetRCarBasePath(ConfigData::GetCarById(wanted.Id)->Model.Str());
    const auto model = co_await LoadingHelper::InstantiateAsync(key, wanted.Parent, true);
    co_await model->FindInChildren<CarModelController>(Inactive::Include)->MountAccessories(ModelsOf(wanted.Equips));
    if (!model) co_return nullptr;  // The next build has begun meanwhile.

    const auto look = model->FindInChildren<VehicleModelController>(Inactive::Include);
    look->Preprocess();
    look->Recolor(wanted.SurfaceId, 0, 0, 0);
    model->SetActive(true);
    co_return model;
}

void CarLoaderForm::Build() {
    const auto numberIn = [](std::string_view text) {
        int number = 0;
        std::from_chars(text.data(), text.data() + text.size(), number);
        return number;
    };
    auto& data = _loader->getCarData;
    data = {.carId = numberIn(_carId->GetText()), .surfaceId = numberIn(_surfaceId->GetText())};
    for (const auto& text : Strings::Split(_accessoryIds->GetText(), " ", Strings::EmptyPieces::Drop)) {
        if (const auto design = ConfigData::GetAccessoryById(numberIn(text)))
            data.accessoryIdDatas.push_back({design->Type, design->Id});
    }
    _loader->LoadCarTest();
}

}  // namespace tools
