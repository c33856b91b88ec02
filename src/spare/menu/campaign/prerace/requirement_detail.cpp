#include "spare/menu/campaign/prerace/requirement_detail.h"

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "services/user/user_data.h"

namespace menu {

DESCRIBE(PopUpRequirementDetail, FIELD(PowerText), FIELD(CarAvailableText));
DESCRIBE(PlayMatchUIControll, METHOD(ShowBaseCamera));

void PopUpRequirementDetail::UpdateUI(const Shared<EntranceRequirement>& entranceRequirement, bool isEnoughPower) {
    const int power = entranceRequirement->GetPower(UserData::GetRemotePower());
    PowerText->GetObject()->SetActive(power > 0);
    PowerText->SetText(fmt::format("Power     <color={}>{}", isEnoughPower ? "green" : "red", power));

    const auto& cars = entranceRequirement->CarRequirements;
    const bool isLimited = !cars.IsEmpty() && (cars[0]->CarType != CarType::All || !cars[0]->Id.IsNull());
    std::string names;
    for (const auto& requirement : cars) {
        for (const int id : requirement->Id) names += ConfigData::GetCarById(id)->Name + ", ";
    }
    CarAvailableText->GetObject()->SetActive(isLimited);
    CarAvailableText->SetText("Car       " + (isLimited ? names : "All"));
}

void PlayMatchUIControll::ShowBaseCamera() {
    EventManager::OnShowOnlyCameraBase.CallIfSet();
}

}  // namespace menu
