#include "data/rules/cars/finishes.h"

#include <string>

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/records/customisation/decal.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

void RequireFinishOf(const CarData& car, int id) {
    Require(id < 1 || id / FinishesOfCar == car.Id, ReturnCode::UnsatisfyCondition);
}

}  // namespace

Change Finish::Buy(const Shared<PlayerData>& player, int id, PriceType paidWith, const String& carInstanceId,
                   DateTime now) const {
    const auto price = Found(PriceOf(id));
    const auto car = FindCar(*player, carInstanceId);
    Require(!((*player).*Owned).Contains(id), ReturnCode::PurchaseCancel);
    if (car) RequireFinishOf(*car, id);

    Change change(player);
    if (!change.PayFor({AdKind, id, *price, std::to_string(id)}, paidWith, now)) return change;
    ((*player).*Owned).Add(id);
    if (car) PutOn(change, *car, id);
    return change;
}

Change Finish::Wear(const Shared<PlayerData>& player, int id, const String& carInstanceId) const {
    const auto car = Found(FindCar(*player, carInstanceId));
    RequireFinishOf(*car, id);
    Require(id < 1 || ((*player).*Owned).Contains(id) || !PriceOf(id), ReturnCode::LockedItem);

    Change change(player);
    PutOn(change, *car, id);
    return change;
}

void Finish::PutOn(Change& change, CarData& car, int id) const {
    constexpr int nothing = -1;
    car.*Worn = id;
    change.Count(QuestKeyType::CarDecoration);
    if (!ConfigData::GetDecalExtend(car.DecalId)) return;

    // A paint and a decal that covers the body take each other off.
    if (Worn == &CarData::BodySurfaceId) car.DecalId = nothing;
    if (Worn == &CarData::DecalId) car.BodySurfaceId = nothing;
}

ShownSurfaces SurfacesOf(const CarData& car) {
    const auto design = ConfigData::GetCarById(car.Id);
    const auto livery = ConfigData::GetDecalExtend(car.DecalId);
    const auto shown = [&](int worn, int stock, int DecalExtend::* brought) {
        const bool isChosen = worn >= 1 && worn != stock;
        if (isChosen) return worn;
        return livery && (*livery).*brought >= 1 ? (*livery).*brought : stock;
    };
    return {.Body = shown(livery ? 0 : car.BodySurfaceId, design->BodySurfaceIdDefault, &DecalExtend::SurfaceId),
            .Rim = shown(car.RimSurfaceId, design->RimSurfaceIdDefault, &DecalExtend::RimSurfaceId),
            .Glass = shown(car.GlassSurfaceId, design->GlassSurfaceDefaultId, &DecalExtend::GlassSurfaceId)};
}

}  // namespace data::Rules
