#include "menu/stand/holder/car_fitting.h"

#include <algorithm>

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/customisation_queries.h"
#include "race/model/kit/car_license_plate.h"

namespace menu::CarFitting {

std::string ModelNameOf(const Car& design, const CarData& car) {
    const auto bodyKit = ConfigData::GetBodyKit(car.BodyKitId);
    const bool hasOwnModel = bodyKit && !bodyKit->Model3D.IsNullOrEmpty();
    return hasOwnModel ? bodyKit->Model3D.Str() : design.Model.Str();
}

Task<std::vector<Weak<SceneObject>>> MakePart(AccessoryType type, std::string model, Weak<Transform> place) {
    constexpr int Wheels = 4;
    const int count = type == AccessoryType::Rim ? Wheels : 1;
    std::vector<Task<Weak<SceneObject>>> loads;
    for (int index = 0; index < count; ++index) {
        loads.push_back(LoadingHelper::InstantiateAsync(LoadingHelper::GetGCarComponentPath({}, model), place));
    }
    std::vector<Weak<SceneObject>> copies;
    for (const auto& load : loads) copies.push_back(co_await load);
    co_return copies;
}

void FitPart(Weak<CarGarageHolderData> car, AccessoryType type, const std::vector<Weak<SceneObject>>& copies) {
    const auto body = car ? car->CarBodySetup() : nullptr;
    const auto part = copies.front();
    if (!body || !part) return;
    const auto paint = car->CarMaterialSetup();
    if (type == AccessoryType::Rim) {
        const auto material = paint ? paint->GetRimMaterial() : nullptr;
        body->SetupWheel1(copies[0], material, false);
        body->SetupWheel2(copies[1], material, false);
        body->SetupWheel3(copies[2], material, false);
        body->SetupWheel4(copies[3], material, false);
        return;
    }
    switch (type) {
        case AccessoryType::FrontBumper: body->SetupBumperF(part, false); break;
        case AccessoryType::RearBumper: body->SetupBumperR(part, false); break;
        case AccessoryType::Fender: body->SetFender(part, false); break;
        case AccessoryType::Spoiler: body->SetSpoiler(part, false); break;
        case AccessoryType::Engine: body->SetEngine(part, false); break;
        case AccessoryType::Hood: body->SetHood(part, false); break;
        case AccessoryType::Skirt: body->SetSkirts(part, false); break;
        default: Destroy(part); return;
    }
    if (const auto renderer = part->Find<MeshRenderer>(); renderer && paint) {
        renderer->SetSharedMaterial(paint->GetBodyMaterial());
    }
}

Stance StanceOf(int carId, const std::map<AccessoryType, Shared<Accessory>>& worn) {
    Stance stance;
    for (const auto& set : ConfigData::GetAccessorySetsByCar(carId)) {
        const auto belongs = [&](const auto& part) { return part.second && part.second->AccessorySetId == set->Id; };
        if (std::ranges::count_if(worn, belongs) < set->ActiveAmount) continue;
        if (set->WheelTransformId >= 1) stance.Wheels = set->WheelTransformId;
        if (set->LowerTransformId >= 1) stance.Lowering = set->LowerTransformId;
    }
    return stance;
}

void ApplySurface(Weak<CarGarageHolderData> car, VehicleSurfaceType kind, int surfaceId, bool useTransition) {
    if (!car) return;
    if (const auto colors = car->VehicleColorManager()) {
        colors->ApplyColorToSurface(kind, surfaceId, useTransition);
    } else if (const auto paint = car->CarMaterialSetup()) {
        if (kind == VehicleSurfaceType::Body) paint->ChangeBodySurfaceImmediately(surfaceId);
        if (kind == VehicleSurfaceType::Rim) paint->ApplyMaterialRim(surfaceId);
        if (kind == VehicleSurfaceType::Glass) paint->ChangeGlassSurface(surfaceId);
    }
}

void ShowNameOnPlate(Weak<SceneObject> car, const String& name) {
    const auto plate = car->FindInChildren<CarLicensePlate>(Inactive::Include);
    if (plate) plate->SetCarNumber(name.Str());
}

}  // namespace menu::CarFitting
