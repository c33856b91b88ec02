#include "tools/cars/car_loader.h"

#include <charconv>

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/text/strings.h"
#include "menu/stand/holder/car_fitting.h"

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

Task<> Fit(Weak<CarGarageHolderData> car, Shared<Accessory> accessory) {
    CarFitting::FitPart(car, accessory->Type,
                        co_await CarFitting::MakePart(accessory->Type, accessory->Model.Str(), car->GetTransform()));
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

    const auto key = LoadingHelper::GetGCarBasePath(ConfigData::GetCarById(wanted.Id)->Model.Str());
    const auto model = co_await LoadingHelper::InstantiateAsync(key, wanted.Parent, true);
    const auto car = model->FindInChildren<CarGarageHolderData>(Inactive::Include);
    std::vector<Task<>> parts;
    for (const auto& [type, equip] : wanted.Equips) {
        if (const auto design = ConfigData::GetAccessoryById(equip->itemId)) parts.push_back(Fit(car, design));
    }
    for (const auto& part : parts) co_await part;
    model->SetActive(true);
    CarFitting::ApplySurface(car, VehicleSurfaceType::Body, wanted.SurfaceId);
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
