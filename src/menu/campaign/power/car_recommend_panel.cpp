#include "menu/campaign/power/car_recommend_panel.h"

#include "data/config/car_queries.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "menu/campaign/power/power_advice.h"

namespace menu {

DESCRIBE(CarGaragePackSimpleItem, FIELD(carDataItem), FIELD(_offer));
DESCRIBE(CarRecommendPanel, FIELD(_carGaragePackSimpleItem), METHOD(LogtrackingOnBuyCarDirectly),
         METHOD(LogtrackingOnBuyCarChest), METHOD(LogtrackingOnBuyCarPack));

void CarGaragePackSimpleItem::LoadData(Shared<CarPack> pack) {
    carDataItem->SetupData(pack->CarData);
    _offer->SetupButton(std::move(pack));
}

void CarRecommendPanel::LoadCarRecommendData(const Shared<RaceRequirement>& requirement) {
    const auto pack = requirement ? ConfigData::GetCarPackByCarID(requirement->CarPackID) : nullptr;
    if (pack) _carGaragePackSimpleItem->LoadData(pack);
}

void CarRecommendPanel::LogtrackingOnBuyCarDirectly() {
    PowerAdvice::TrackAction("buy car/car");
}

void CarRecommendPanel::LogtrackingOnBuyCarChest() {
    PowerAdvice::TrackAction("buy car/crate");
}

void CarRecommendPanel::LogtrackingOnBuyCarPack() {
    PowerAdvice::TrackAction("buy car/pack");
}

}  // namespace menu
