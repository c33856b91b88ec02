#include "menu/market/detail/car_detail_view.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(MarketLayer_SellDataDetailCar, FIELD(infoPanel), FIELD(statsTab), FIELD(compareCarPanel),
         FIELD(compareSkillPanel), FIELD(MyCarInfo), FIELD(TargetCarInfo), FIELD(m_CarSkill), FIELD(c_CarSkill),
         METHOD(CompareCars), METHOD(CompareSkills));

bool MarketLayer_SellDataDetailCar::StartComparison() {
    for (const auto& [mine, offered] : {std::pair(MyCarInfo, TargetCarInfo), std::pair(m_CarSkill, c_CarSkill)}) {
        mine->SetupData(OwnCarAsListing());
        offered->SetupData(CurrentData);
        offered->CompareCarsValues(*mine);
    }
    statsTab->SetIsOnWithoutNotify(true);
    CompareCars(true);
    CompareSkills(false);
    return true;
}

void MarketLayer_SellDataDetailCar::CompareCars(bool isOn) {
    compareCarPanel->SetActive(isOn);
}

void MarketLayer_SellDataDetailCar::CompareSkills(bool isOn) {
    compareSkillPanel->SetActive(isOn);
}

}  // namespace menu
